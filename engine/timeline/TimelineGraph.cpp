/*
 * Plays private copies of a timeline's clips. The constructor clones each clip and hands it its
 * director, skip component and bound object, so that they are set before Create calls the first
 * hook. FrameStep and EndAll then choose a hook for each clip and call it through Run, which
 * checks abandoned_ each time because a hook may end the play in the middle of the loop.
 */
#include "engine/timeline/TimelineGraph.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/DeepCopy.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/PlayableDirectorSkip.h"

namespace tallivar {

TimelineGraph::TimelineGraph(Director& director, AssetRef<Timeline> timeline) : timeline_(std::move(timeline)) {
    const Ref<PlayableDirectorSkip> skip = director.Get<PlayableDirectorSkip>();
    for (const TimelineTrack& track : timeline_->Tracks()) {
        const Ref<Object> bound = director.Binding(track.name);
        for (const auto& written : track.clips) {
            BaseTimelineBehaviour& clip = *clips_.emplace_back(Clone(*written));
            clip.director = director;
            clip.directorSkip = skip;
            clip.bound = bound;
        }
    }
}

void TimelineGraph::Create() {
    for (const auto& clip : clips_) {
        if (!abandoned_) Guarded(timeline_->Name(), [&] { clip->OnCreated(); });
    }
}

void TimelineGraph::Abandon() {
    // The flag is set before the loop, so a nested call from OnDestroyed returns at once.
    if (std::exchange(abandoned_, true)) return;
    for (const auto& clip : clips_) {
        clip->Abandon();
        Guarded(timeline_->Name(), [&] { clip->OnDestroyed(); });
    }
}

void TimelineGraph::FrameStep(double time, float deltaTime) {
    const double before = std::exchange(lastTime_, time);
    for (const auto& clip : clips_) {
        const double start = clip->timelineClip.start;
        const double end = clip->timelineClip.End();
        // Both bounds are inclusive, so a clip at 0 starts even if the first call has time 0. A
        // time exactly on a start is therefore seen by two calls, and IsStart is asked before
        // starting the clip.
        if (before <= start && start <= time) {
            if (!clip->IsStart()) Run(*clip, &BaseTimelineBehaviour::StartStep, time, deltaTime);
        } else if (before <= end && end <= time) {
            if (!clip->IsEnd()) Run(*clip, &BaseTimelineBehaviour::EndStep, time, deltaTime);
        } else if (start < before && time < end) {
            Run(*clip, &BaseTimelineBehaviour::UpdateStep, time, deltaTime);
        }
    }
}

void TimelineGraph::EndAll(double time, float deltaTime) {
    for (const auto& clip : clips_) {
        if (!clip->IsEnd()) Run(*clip, &BaseTimelineBehaviour::EndStep, time, deltaTime);
    }
}

inline void TimelineGraph::Run(BaseTimelineBehaviour& clip, Step step, double time, float deltaTime) {
    if (abandoned_) return;
    // The end is exclusive: a clip from 0 to 1.5 is passed 1 at 1.4 and 0 at 1.5.
    const bool inside = clip.timelineClip.start <= time && time < clip.timelineClip.End();
    try {
        (clip.*step)({time, deltaTime, inside ? 1.f : 0.f});
    } catch (...) {
        // A failing hook is logged and doesn't keep the other clips from their steps.
        Log::Caught(timeline_->Name());
    }
}

}  // namespace tallivar
