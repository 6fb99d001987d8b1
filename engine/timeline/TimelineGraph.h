#pragma once

#include <memory>
#include <vector>

#include "engine/timeline/Timeline.h"

namespace tallivar {

// One play of a timeline: the director's own copies of the clips, and the logic that calls their hooks as time passes.
class TimelineGraph {
public:
    TimelineGraph(Director& director, AssetRef<Timeline> timeline);

    const Timeline& GetTimeline() const { return *timeline_; }

    // Begin and end this play. After Abandon no hook is called any more, not even in the current step. The object's memory must outlive
    // that step.
    void Create();
    void Abandon();
    bool IsAbandoned() const { return abandoned_; }

    // Starts, updates and ends clips for the time that has passed since the last call.
    void FrameStep(double time, float deltaTime);
    // Ends every clip that hasn't ended yet.
    void EndAll(double time, float deltaTime);

private:
    using Step = void (BaseTimelineBehaviour::*)(const Playhead&);

    void Run(BaseTimelineBehaviour& clip, Step step, double time, float deltaTime);

    AssetRef<Timeline> timeline_;
    std::vector<std::unique_ptr<BaseTimelineBehaviour>> clips_;  // track by track
    double lastTime_ = 0;
    bool abandoned_ = false;
};

}  // namespace tallivar
