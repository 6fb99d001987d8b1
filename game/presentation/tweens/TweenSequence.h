#pragma once

#include <vector>

#include "game/presentation/tweens/KeshTweener.h"

namespace tallivar {

// Plays several tweeners as one. It has no clock: it adds each member's place to that member's delay, holds them paused until it is
// played, and counts their ends. So one that loops, or is stopped on the way, keeps it from ever finishing.
class TweenSequence : public Object {
public:
    ~TweenSequence() override { Clear(); }

    // Behind the one appended last, or at so many seconds. A member is added only once
    void Append(KeshTweener& tweener);
    void Insert(float atPosition, KeshTweener& tweener);
    void Insert(KeshTweener& tweener) { Insert(0, tweener); }
    const std::vector<Ref<KeshTweener>>& GetTweeners() const { return tweens_; }

    // On from where the members stand. Without members it finishes inside the call
    void Play(bool forward = true);
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    EventDelegates onFinished;

    // The same on each member
    void Stop(bool resetToBeginning = false);
    void Toggle() { OnEach(&KeshTweener::Toggle); }
    void SetupToBeginning() { OnEach(&KeshTweener::SetupToBeginning); }
    void SetupToEnd() { OnEach(&KeshTweener::SetupToEnd); }

    // Both forget members and listeners. Those that aren't killed keep their delay and their pause
    void Kill();
    void Clear();

private:
    void OnEach(void (KeshTweener::*operation)());
    void OnOnceFinished();

    std::vector<Ref<KeshTweener>> tweens_;
    int active_ = 0;
    float lastPosition_ = 0;
};

}  // namespace tallivar
