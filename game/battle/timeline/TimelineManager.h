#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Director;
class SceneObject;

// Plays timelines. Each `Director` at or below this object plays one, and is selected by its index. An invalid index throws.
class TimelineManager final : public Component, public ITimeScaleObj {
public:
    static void Describe(Fields<TimelineManager>& f);

    int TimelineCount() const { return static_cast<int>(directors_.size()); }
    bool HasActiveTimeline() const;

    // Select a timeline and play it. After the last timeline there is no next one, and before the first there is no previous one
    void StartPlay() { Play(0); }
    void Play(int index);
    void PlayNextPlayableDirector();
    void PlayLastPlayableDirector();
    // Notifies the clips of the current timeline that it is skipped, stops it, and plays the timeline with this index.
    void SkipPlayableDirector(int index);

    // Control the current timeline. `Stop` returns it to its first frame
    void Play() { Play(currentIndex_); }
    void Pause();
    void Resume();
    void Stop();

    // Sets the object that the tracks with this name animate, in the timeline with this index and in those nested in it.
    void BindObject(int index, std::string_view name, SceneObject* object);
    void AllUIDisplay(bool isShow);

    // The time scale of the timelines. At 0 all playing timelines are paused until the scale changes back. Those that other code has paused
    // stay paused.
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
