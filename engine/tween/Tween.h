#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/core/curves/Ease.h"
#include "engine/tween/TweenedValue.h"

namespace tallivar {

class Curve;
class Tweening;

// Where in the frame a tween gets its time.
enum class TweenPass { Frame, Late, Step, ByHand };

enum class LoopKind { StartOver, BackAndForth };

// What a tween tells its listeners.
enum class TweenMoment {
    Start,  // Once, after the delay, when the start value has been read.
    Play,   // With the start, and whenever it goes on after a pause or a restart.
    Pause,
    Step,     // After each write.
    LoopEnd,  // After each round, the last one too.
    Complete,
    Rewind,
};

// The handle of a value on its way to another:
//
//     Move(card, {0, 120}, 0.25f).Ease(Ease::BackOut).Unscaled().Then(this, &Shop::Settle);
//     co_await Fade(curtain, 0, 0.4f);
//
// A tween plays by itself, and its time counts from the frame after the call. It is gone when it has completed (unless it is kept), when it
// is killed, and when its target is gone. A handle may outlive it: then all calls do nothing. Listeners may kill or start any tween.
class Tween {
public:
    static constexpr int forEver = -1;

    Tween() = default;
    explicit Tween(Tweening& tweening);

    // How it runs. Unless told otherwise: quad out, once, each frame, on scaled time.
    Tween Ease(tallivar::Ease ease) const;
    Tween Ease(const Curve& curve) const;
    Tween Delay(float seconds) const;
    Tween Loops(int count, LoopKind kind = LoopKind::StartOver) const;
    Tween Unscaled(bool unscaled = true) const;
    Tween In(TweenPass pass) const;
    Tween Speed(float factor) const;
    Tween Keep(bool kept = true) const;
    Tween Target(Object& target) const;  // One more thing that it ends with, and can be killed by.

    // The start value is read when the tween really starts, after its delay. StartAt replaces it.
    // From jumps to the value at once and runs back to where things stood.
    Tween StartAt(const TweenedValue& value) const;
    Tween From(const TweenedValue& value) const;
    Tween EndAt(const TweenedValue& value) const;

    // Listeners stay as long as the tween. Those given as object and member function are skipped once the object is gone.
    Tween On(TweenMoment moment, std::function<void()> listener) const;
    Tween Then(std::function<void()> listener) const { return On(TweenMoment::Complete, std::move(listener)); }
    template <class T, class Owner>
    Tween On(TweenMoment moment, T* object, void (Owner::*operation)()) const {
        return On(moment, [listener = Ref<T>(object), operation] {
            if (T* alive = listener.Get()) (alive->*operation)();
        });
    }
    template <class T, class Owner>
    Tween Then(T* object, void (Owner::*operation)()) const {
        return On(TweenMoment::Complete, object, operation);
    }

    // Steering. Play goes on after a pause; a kept tween that has completed plays again. Restart includes the delay.
    void Play() const;
    void Pause() const;
    void Restart() const;
    void Rewind() const;    // Back to the start, and paused.
    void Complete() const;  // To the end at once, with its listeners. A tween that loops for ever has no end.
    void Kill(bool complete = false) const;
    void Advance(float seconds) const;  // For TweenPass::ByHand.

    explicit operator bool() const;
    bool IsPlaying() const;
    bool Done() const;       // Complete or gone.
    float Duration() const;  // With delay and loops.
    float Elapsed() const;

protected:
    Tweening* Live() const;

private:
    friend class Sequence;

    Ref<Tweening> tweening_;
};

// Tweens in a row or side by side, which play, loop and die as one. Fill it first, then say how it runs:
//
//     Sequence().Append(Move(card, top, 0.2f)).Join(Fade(face, 1, 0.2f)).Wait(1).Append(Fade(face, 0, 0.3f)).Loops(2);
//
// Its members follow its clock and its pass; one that would loop for ever plays once.
class Sequence : public Tween {
public:
    Sequence();

    Sequence Append(const Tween& member) const;
    Sequence Join(const Tween& member) const;  // Starts with the one appended last.
    Sequence Insert(float at, const Tween& member) const;
    Sequence Wait(float seconds) const;
    Sequence Call(std::function<void()> listener) const;
};

// How a tween reaches its value. Neither is called once the tween's target is gone.
struct TweenAccess {
    std::function<TweenedValue()> get;
    std::function<void(const TweenedValue&)> set;
};

Tween TweenTo(Object& target, TweenAccess access, const TweenedValue& end, float seconds);

// Moves the value about its start by what `sway` says for each share of the time, and ends exactly where it began.
Tween TweenAround(Object& target, TweenAccess access, std::function<Vec3(float)> sway, float seconds);

// Getter and setter are member functions of the target, or take it as their first argument.
template <class T, class Getter, class Setter>
TweenAccess AccessTo(T& target, Getter get, Setter set) {
    using Value = std::remove_cvref_t<std::invoke_result_t<Getter, T&>>;
    return {[&target, get] { return TweenedValue(std::invoke(get, target)); },
            [&target, set](const TweenedValue& value) { std::invoke(set, target, value.As<Value>()); }};
}

// TweenTo(lamp, &Lamp::Brightness, &Lamp::SetBrightness, 1, 0.5f)
template <class T, class Getter, class Setter>
Tween TweenTo(T& target, Getter get, Setter set, const TweenedValue& end, float seconds) {
    return TweenTo(target, AccessTo(target, get, set), end, seconds);
}

// Kills all tweens of a target, and says how many there were.
int KillTweens(const Object& target, bool complete = false);

}  // namespace tallivar
