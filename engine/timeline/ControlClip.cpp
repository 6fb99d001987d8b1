#include "engine/timeline/ControlClip.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/timeline/Director.h"
#include "engine/timeline/PlayableDirectorSkip.h"

namespace tallivar {

void ControlClip::Describe(Fields<ControlClip>& f) {
    f.Base<BaseTimelineBehaviour>();
    f("source", &ControlClip::source);
}
REGISTER(ControlClip);

Director* ControlClip::PlayedFor(const Director& outer) const {
    const SceneObject* object = outer.Reference(source);
    Director* played = object ? object->Get<Director>() : nullptr;
    return played == &outer ? nullptr : played;
}

Director* ControlClip::Led() const { return nested_ && nested_->led_ ? nested_.Get() : nullptr; }

void ControlClip::OnStart(const Playhead& playhead) {
    nested_ = PlayedFor(*director);
    if (!nested_) return;
    nested_->Stop();
    nested_->SetTime(0);
    nested_->Play();
    nested_->led_ = nested_->HasGraph();
    OnUpdate(playhead);
}

void ControlClip::OnUpdate(const Playhead& playhead) {
    // At the end, the clip's own duration is used, because a difference of times could be slightly below the other timeline's end.
    const double time = playhead.time < timelineClip.End() ? playhead.time - timelineClip.start : timelineClip.duration;
    if (Director* led = Led()) led->TickTo(time, playhead.deltaTime);
}

void ControlClip::OnEnd(const Playhead& playhead) {
    OnUpdate(playhead);
    OnDestroyed();
}

void ControlClip::OnSkip() {
    const Director* led = Led();
    if (auto* skip = led ? led->Get<PlayableDirectorSkip>() : nullptr) skip->Skip();
}

void ControlClip::OnDestroyed() {
    if (Director* led = Led()) led->Stop();
    nested_ = nullptr;
}

}  // namespace tallivar
