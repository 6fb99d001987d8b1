/*
 * Chains tweeners by shifting their delays, and counts their endings to know when the whole is
 * done. `Insert` pauses a member and listens for its end, `Play` sets the count and starts the
 * members, and `OnOnceFinished` counts down. A member's reference may have become empty, so such
 * entries are dropped or skipped.
 */
#include "game/spare/presentation/tweens/TweenSequence.h"

namespace tallivar {

void TweenSequence::Append(KeshTweener& tweener) {
    if (std::ranges::count(tweens_, Ref(tweener)) > 0) return;
    Insert(lastPosition_, tweener);
    // `Insert` has already added the old position to the delay: after a member that ends at 2, one
    // with delay 0.5 and duration 1 starts at 2.5 and ends at 3.5.
    lastPosition_ = tweener.delay + tweener.duration;
}

void TweenSequence::Insert(float atPosition, KeshTweener& tweener) {
    if (std::ranges::count(tweens_, Ref(tweener)) > 0) return;
    tweener.isSequenced = true;
    tweener.delay += atPosition;
    tweener.onFinished.Add(this, &TweenSequence::OnOnceFinished, true);
    tweener.Pause();
    tweens_.push_back(tweener);
}

void TweenSequence::Play(bool forward) {
    std::erase_if(tweens_, [](const Ref<KeshTweener>& tweener) { return !tweener; });
    // Set before the start, so that a member that finishes at once is counted too.
    active_ = static_cast<int>(tweens_.size());
    if (tweens_.empty()) return onFinished.Execute();
    OnEach(&KeshTweener::UnPause);
    OnEach(forward ? &KeshTweener::PlayForward : &KeshTweener::PlayReverse);
}

void TweenSequence::OnOnceFinished() {
    if (--active_ == 0) onFinished.Execute();
}

void TweenSequence::Stop(bool resetToBeginning) {
    for (const Ref<KeshTweener>& tweener : std::vector(tweens_)) {
        if (tweener) tweener->Stop(resetToBeginning);
    }
}

// Loops over a copy, because a member's listener may clear the sequence.
void TweenSequence::OnEach(void (KeshTweener::*operation)()) {
    for (const Ref<KeshTweener>& tweener : std::vector(tweens_)) {
        if (tweener) (tweener.Get()->*operation)();
    }
}

void TweenSequence::Kill() {
    OnEach(&KeshTweener::Kill);
    Clear();
}

void TweenSequence::Clear() {
    for (const Ref<KeshTweener>& tweener : std::exchange(tweens_, {})) {
        if (tweener) tweener->onFinished.RemoveAllOf(this);
    }
    lastPosition_ = 0;
    onFinished.Clear();
}

}  // namespace tallivar
