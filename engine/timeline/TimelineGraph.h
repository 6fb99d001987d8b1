#pragma once

#include <memory>
#include <vector>

#include "engine/timeline/Timeline.h"

namespace tallivar {

// One play of a timeline: a director's own copies of its clips, and the rules that turn time into their hooks.
class TimelineGraph {
public:
    TimelineGraph(Director& director, AssetRef<Timeline> timeline);

    const Timeline& GetTimeline() const { return *timeline_; }

    // Its life. After Abandon no hook runs any more, not even in a step that is under way; its memory must outlive that step.
    void Create();
    void Abandon();
    bool IsAbandoned() const { return abandoned_; }

    // Starts, updates and ends each clip as the way from the last time to this one asks.
    void FrameStep(double time, float deltaTime);
    // Ends every clip that hasn't ended.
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
