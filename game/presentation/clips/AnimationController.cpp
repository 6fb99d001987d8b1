/*
 * Plays clips by their number in a list, using a ClipPlayer that works with names. Choose turns a
 * number into the current index and state, and Play, Stop and RestoreStart all depend on it having
 * succeeded. OnCreated registers the clips beforehand, and empty places in the list are skipped or
 * treated as missing.
 */
#include "game/presentation/clips/AnimationController.h"

#include "engine/animation/clips/BoundClip.h"
#include "engine/animation/clips/Clip.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Task.h"
#include "game/common/Logger.h"

namespace tallivar {
namespace {

Task<> TellOverNextFrame(NumberedPlayer& player) {
    co_await NextFrame();
    player.onPlayOver.Raise();
}

}  // namespace

void AnimationController::Check(std::vector<std::string>& faults) const {
    for (const AssetRef<Clip>& clip : clips) {
        if (clip) BoundClip::Check(*clip, GetObject(), faults);
    }
}

void AnimationController::Describe(Fields<AnimationController>& f) {
    f.Base<NumberedPlayer>();
    f("clips", &AnimationController::clips);
    // PlayNumber stands in for the overloaded Play and uses the default mode.
    f.Operation("Play", &AnimationController::PlayNumber);
    f.Operation("Stop", &AnimationController::Stop);
    f.Operation("DisableAction", &AnimationController::DisableAction);
}
REGISTER(AnimationController);
REGISTER(UIAnimationController);

void AnimationController::OnCreated() {
    for (const AssetRef<Clip>& clip : clips) {
        if (clip) Anim().AddClip(clip);
    }
}

void AnimationController::OnEnabled() {
    NumberedPlayer::OnEnabled();
    // Only selects the clip, so that index and state are set; PlayAutomatically is what plays it.
    // The check avoids a log entry when there is no first clip.
    if (autoPlay && HasClip(0)) Choose(0);
}

ClipPlayer& AnimationController::Anim() {
    // Created on first use, so this also works before OnCreated.
    if (!anim_) anim_ = GetObject().GetOrAdd<ClipPlayer>();
    return *anim_;
}

bool AnimationController::Choose(int index) {
    if (!HasClip(index)) {
        // Index and state are still those of the previous clip here.
        if (const Logger* logger = Logger::Instance()) logger->Log("想要播放动画不过动画的长度不够");  // there is no clip with this index
        return false;
    }
    currentIndex_ = index;
    currentState_ = Anim().AddClip(clips[index]);
    return true;
}

void AnimationController::Play(int index, ClipPlayMode mode) {
    if (!Choose(index)) return;
    Anim().Play(currentState_->Name(), mode);
    // Comes after Choose, so that it applies to the new clip and not to the previous one.
    SetCurrentSpeed(1);
}

void AnimationController::Play(int index, std::function<void()> onOver) {
    afterPlay_ = std::move(onOver);
    Play(index);
}

void AnimationController::Stop(int index) {
    // Stopping a clip also makes it the current one.
    if (Choose(index)) Anim().Stop(currentState_->Name());
}

void AnimationController::RestoreStart(int index) {
    if (!HasClip(index)) return;
    Play(index);
    // Applies the first pose at once. Without it, the clip would be stopped before it had moved
    // anything.
    Anim().Sample();
    Stop(index);
}

void AnimationController::ApplySpeed() {
    // There is no state until a clip has been chosen.
    if (currentState_) currentState_->speed = GetStateSpeed();
}

void AnimationController::DisableAction() { TellOverNextFrame(*this); }

}  // namespace tallivar
