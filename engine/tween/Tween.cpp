/*
 * Forwards the calls on a handle to the Tweening behind it. The methods go through Live first, so
 * a handle that is empty or whose tween has ended ignores settings and controls, and its queries
 * answer as for a finished tween. Settings return a copy of the handle for chaining, and copies
 * refer to the same tween.
 */
#include "engine/tween/Tween.h"

#include "engine/tween/ValueTweening.h"

namespace tallivar {

Tween::Tween(Tweening& tweening) : tweening_(&tweening) {}

Tweening* Tween::Live() const {
    Tweening* tween = tweening_.Get();
    // An ended tween still exists until RunningTweens removes it, so a pointer that isn't null is
    // not enough.
    return tween && tween->IsAlive() ? tween : nullptr;
}

Tween Tween::Ease(tallivar::Ease ease) const {
    if (Tweening* tween = Live()) {
        tween->ease = ease;
        // Drops an earlier curve, so that the ease set last counts.
        tween->curve.reset();
    }
    return *this;
}

Tween Tween::Ease(const Curve& curve) const {
    if (Tweening* tween = Live()) tween->curve = curve;
    return *this;
}

Tween Tween::Delay(float seconds) const {
    if (Tweening* tween = Live()) tween->delay = std::max(seconds, 0.f);
    return *this;
}

Tween Tween::Loops(int count, LoopKind kind) const {
    if (Tweening* tween = Live()) {
        // Any negative count means for ever, and 0 is raised to 1: -5 becomes -1.
        tween->loops = count < 0 ? forEver : std::max(count, 1);
        tween->loopKind = kind;
    }
    return *this;
}

Tween Tween::Unscaled(bool unscaled) const {
    if (Tweening* tween = Live()) tween->unscaled = unscaled;
    return *this;
}

Tween Tween::In(TweenPass pass) const {
    if (Tweening* tween = Live()) tween->pass = pass;
    return *this;
}

Tween Tween::Speed(float factor) const {
    if (Tweening* tween = Live()) tween->speed = factor;
    return *this;
}

Tween Tween::Keep(bool kept) const {
    if (Tweening* tween = Live()) tween->kept = kept;
    return *this;
}

Tween Tween::Target(Object& target) const {
    if (Tweening* tween = Live()) tween->SetTarget(target);
    return *this;
}

Tween Tween::StartAt(const TweenedValue& value) const {
    // The cast gives null for a sequence, which has no start value of its own, and for an ended
    // tween; both are left alone.
    if (auto* tween = dynamic_cast<ValueTweening*>(Live())) tween->start = value;
    return *this;
}

Tween Tween::From(const TweenedValue& value) const {
    if (auto* tween = dynamic_cast<ValueTweening*>(Live())) tween->ComeFrom(value);
    return *this;
}

Tween Tween::EndAt(const TweenedValue& value) const {
    if (auto* tween = dynamic_cast<ValueTweening*>(Live())) tween->end = value;
    return *this;
}

Tween Tween::On(TweenMoment moment, std::function<void()> listener) const {
    if (Tweening* tween = Live()) tween->News(moment).Add(tween, std::move(listener));
    return *this;
}

void Tween::Play() const {
    if (Tweening* tween = Live()) tween->Play();
}

void Tween::Pause() const {
    if (Tweening* tween = Live()) tween->Pause();
}

void Tween::Restart() const {
    if (Tweening* tween = Live()) tween->Restart();
}

void Tween::Rewind() const {
    if (Tweening* tween = Live()) tween->Rewind();
}

void Tween::Complete() const {
    if (Tweening* tween = Live()) tween->Complete();
}

void Tween::Kill(bool complete) const {
    // A listener to the completion may assign the next tween to this very handle.
    Tweening* tween = Live();
    if (!tween) return;
    if (complete) tween->Complete();
    // Uses the pointer from above even if Complete has ended the tween, because RunningTweens
    // deletes it later, at the end of a Frame pass.
    tween->Kill();
}

void Tween::Advance(float seconds) const {
    if (Tweening* tween = Live()) tween->Advance(seconds);
}

Tween::operator bool() const { return Live() != nullptr; }

bool Tween::IsPlaying() const { return Live() && Live()->IsPlaying(); }

// A kept tween that has completed is done and yet still converts to true.
bool Tween::Done() const { return !Live() || Live()->IsComplete(); }

float Tween::Duration() const { return Live() ? static_cast<float>(Live()->Duration()) : 0; }

float Tween::Elapsed() const { return Live() ? static_cast<float>(Live()->Elapsed()) : 0; }

}  // namespace tallivar
