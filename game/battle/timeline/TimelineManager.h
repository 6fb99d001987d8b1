#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Director;
class SceneObject;

// Plays the directors at and below its object by their index, at the game's time scale. An invalid index throws.
class TimelineManager final : public Component, public ITimeScaleObj {
public:
    static void Describe(Fields<TimelineManager>& f);

    int TimelineCount() const { return static_cast<int>(directors_.size()); }
    bool HasActiveTimeline() const;

    // Selects a director and plays it. Next and Last don't wrap around
    void StartPlay() { Play(0); }
    void Play(int index);
    void PlayNextPlayableDirector();
    void PlayLastPlayableDirector();
    // Skips and stops the current director first.
    void SkipPlayableDirector(int index);

    // Controls of the current director. `Stop` returns it to its first frame
    void Play() { Play(currentIndex_); }
    void Pause();
    void Resume();
    void Stop();

    // Binds the tracks with this name to an object, including those in nested timelines.
    void BindObject(int index, std::string_view name, SceneObject* object);
    void AllUIDisplay(bool isShow);

    // A scale of 0 pauses all playing directors until the scale changes back. Directors that other code has paused stay paused.
    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    void SetTimeScale(std::optional<float> scale, int priority) override;

    void OnCreated() override;
    void OnEnabled() override { TimeScaleInit(); }
    void OnDisabled() override { TimeScaleRemove(); }

private:
    Director& Current() const { return *directors_.at(currentIndex_); }
    void ApplyRate();

    std::vector<Ref<Director>> directors_, pausedByTimescale_;
    int currentIndex_ = 0;
};

}  // namespace tallivar
