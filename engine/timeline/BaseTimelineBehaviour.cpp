#include "engine/timeline/BaseTimelineBehaviour.h"

#include "engine/core/fields/Fields.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/PlayableDirectorSkip.h"

namespace tallivar {

void BaseTimelineBehaviour::Describe(Fields<BaseTimelineBehaviour>& f) {
    using Self = BaseTimelineBehaviour;
    f(
        "start", [](const Self& self) { return self.timelineClip.start; }, [](Self& self, double at) { self.timelineClip.start = at; });
    f(
        "duration", [](const Self& self) { return self.timelineClip.duration; },
        [](Self& self, double seconds) { self.timelineClip.duration = seconds; });
    f("needPause", &Self::needPause);
    f("pauseTime", &Self::pauseTime);
}

void BaseTimelineBehaviour::StartStep(const Playhead& playhead) {
    started_ = true;
    if (directorSkip) directorSkip->OnSkip.Add(this, &BaseTimelineBehaviour::OnSkip);
    OnStart(playhead);
}

// A listener to the pause may stop the director. The hook must not run then.
void BaseTimelineBehaviour::UpdateStep(const Playhead& playhead) {
    PauseAction(playhead);
    if (!IsGone()) OnUpdate(playhead);
}

void BaseTimelineBehaviour::EndStep(const Playhead& playhead) {
    if (directorSkip) directorSkip->OnSkip.Remove(this, &BaseTimelineBehaviour::OnSkip);
    PauseAction(playhead);
    ended_ = true;
    if (!IsGone()) OnEnd(playhead);
}

void BaseTimelineBehaviour::PauseAction(const Playhead& playhead) {
    if (!needPause || pauseOver) return;
    // The end is checked separately, because rounding may leave the progress slightly below 1 there.
    const bool reached = playhead.time >= timelineClip.End() && pauseTime <= 1;
    if (!reached && timelineClip.ProgressAt(playhead.time) < pauseTime) return;
    pauseOver = true;
    director->Pause();
}

}  // namespace tallivar
