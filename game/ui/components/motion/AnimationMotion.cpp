#include "game/ui/components/motion/AnimationMotion.h"

#include "game/Framework/screens/KeshLogic.h"
#include "game/presentation/clips/AnimationController.h"

namespace tallivar {

void AnimationMotion::OnPlayHandle(bool forward) {
    StopListening();
    animController_ = Content() ? Content()->GetComponent<AnimationController>() : nullptr;
    const int clip = forward ? 0 : 1;
    if (!animController_ || !animController_->HasClip(clip)) return Finish();

    animController_->SetEnabled(true);
    animController_->onPlayOver.RemoveAll();
    animController_->onPlayOver.Add(this, &AnimationMotion::OnPlayOver);
    animController_->Play(clip);
    // Applies the clip's first frame at once. Otherwise a screen that opens late in the frame would be drawn once in its final state.
    animController_->Anim().Sample();
}

void AnimationMotion::OnStopHandle() {
    if (!animController_) return Finish();
    StopListening();
    animController_->SetEnabled(false);
}

void AnimationMotion::StopListening() {
    if (animController_) animController_->onPlayOver.RemoveAllOf(this);
}

void AnimationMotion::OnPlayOver() {
    StopListening();
    if (IsRunning()) Finish();
}

}  // namespace tallivar
