#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Director;
class SceneObject;

// Plays the directors at and below its object by their number, at the speed of the world. An index that it doesn't have throws.
class TimelineManager final : public Component, public ITimeScaleObj {
public:
    static void Describe(Fields<TimelineManager>& f);

    int TimelineCount() const { return static_cast<int>(directors_.size()); }
    bool HasActiveTimeline() const;

    // Choosing the current director, and playing it. The two steps don't wrap around
    void StartPlay() { Play(0); }
    void Play(int index);
    void PlayNextPlayableDirector();
    void PlayLastPlayableDirector();
    // Skips and stops the current one first.
    void SkipPlayableDirector(int index);

    // The current director. `Stop` leaves it at its first frame
    void Play() { Play(currentIndex_); }
    void Pause();
    void Resume();
    void Stop();

    // Binds the tracks of that name, also in nested timelines.
    void BindObject(int index, std::string_view name, SceneObject* object);
    void AllUIDisplay(bool isShow);

    // A rate of 0 pauses what is playing until the rate returns. What others have paused stays paused.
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
