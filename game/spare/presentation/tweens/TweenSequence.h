#pragma once

#include <vector>

#include "game/presentation/tweens/KeshTweener.h"

namespace tallivar {

// Plays several tweeners as one. It has no clock of its own: it adds each member's start time to its delay, keeps the members paused until
// it is played, and counts how many have finished. So it never finishes if a member loops or is stopped.
class TweenSequence : public Object {
public:
    ~TweenSequence() override { Clear(); }

    // Add a member after the one that was appended last, or at a time in seconds. A member can only be added once
    void Append(KeshTweener& tweener);
    void Insert(float atPosition, KeshTweener& tweener);
    void Insert(KeshTweener& tweener) { Insert(0, tweener); }
    const std::vector<Ref<KeshTweener>>& GetTweeners() const { return tweens_; }

    // Plays the members from their current state. Without members it finishes inside the call
    void Play(bool forward = true);
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    EventDelegates onFinished;

    // Calls the same function of each member
    void Stop(bool resetToBeginning = false);
    void Toggle() { OnEach(&KeshTweener::Toggle); }
    void SetupToBeginning() { OnEach(&KeshTweener::SetupToBeginning); }
    void SetupToEnd() { OnEach(&KeshTweener::SetupToEnd); }

    // Remove all members and listeners. `Kill` also kills the members. After `Clear` they keep the delay that was added to them, and aren't
    // unpaused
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
