#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "engine/core/curves/Ease.h"
#include "engine/tween/TweenedValue.h"

namespace tallivar {

class Curve;
class Tweening;

// When a tween is updated within the frame.
enum class TweenPass { Frame, Late, Step, ByHand };

enum class LoopKind { StartOver, BackAndForth };

// The events of a tween.
enum class TweenMoment {
    Start,  // Once, after the delay, when the start value has been read.
    Play,   // With Start, and whenever it continues after a pause or a restart.
    Pause,
    Step,     // After each change of the value.
    LoopEnd,  // After each loop, including the last one.
    Complete,
    Rewind,
};

// A handle to a tween, which changes a value over time:
//
//     Move(card, {0, 120}, 0.25f).Ease(Ease::BackOut).Unscaled().Then(this, &Shop::Settle);
//     co_await Fade(curtain, 0, 0.4f);
//
// A tween starts by itself, and its time counts from the frame after the call. It is destroyed when it has completed (unless it is
// kept), when it is killed, and when its target is destroyed. After that, calls on its handles do nothing. Listeners may kill or start
// any tween.
class Tween {
public:
    static constexpr int forEver = -1;

    Tween() = default;
    explicit Tween(Tweening& tweening);

    // Settings. The defaults are: quadratic ease out, one loop, updated every frame, on scaled time.
    Tween Ease(tallivar::Ease ease) const;
    Tween Ease(const Curve& curve) const;
    Tween Delay(float seconds) const;
    Tween Loops(int count, LoopKind kind = LoopKind::StartOver) const;
    Tween Unscaled(bool unscaled = true) const;
    Tween In(TweenPass pass) const;
    Tween Speed(float factor) const;
    Tween Keep(bool kept = true) const;
    Tween Target(Object& target) const;  // The tween also ends when this object is destroyed, and KillTweens finds it by the object.

    // The values between which the tween moves. By default, the start value is read when the tween really starts, after its delay; StartAt
    // sets it instead. From reverses the direction: the value jumps to the given one at once and then returns to the current one.
    Tween StartAt(const TweenedValue& value) const;
    Tween From(const TweenedValue& value) const;
    Tween EndAt(const TweenedValue& value) const;

    // Adds a listener, which stays as long as the tween. A member function is skipped once its object is destroyed.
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

    // Controls for a running tween. Play continues after a pause, and starts a tween again that is kept after its end. Restart begins with
    // the delay.
    void Play() const;
    void Pause() const;
    void Restart() const;
    void Rewind() const;    // Back to the start, and paused.
    void Complete() const;  // Jumps to the end and notifies listeners. Does nothing if the tween loops for ever.
    void Kill(bool complete = false) const;
    void Advance(float seconds) const;  // For a tween with TweenPass::ByHand, which the engine doesn't update.

    explicit operator bool() const;
    bool IsPlaying() const;
    bool Done() const;       // Completed or destroyed.
    float Duration() const;  // Includes delay and loops.
    float Elapsed() const;

protected:
    Tweening* Live() const;

private:
    friend class Sequence;

    Ref<Tweening> tweening_;
};

// Several tweens, one after another or at the same time, that play, loop and end together. Add the tweens first, then the settings:
//
//     Sequence().Append(Move(card, top, 0.2f)).Join(Fade(face, 1, 0.2f)).Wait(1).Append(Fade(face, 0, 0.3f)).Loops(2);
//
// The members are updated together with the sequence. A member that would loop for ever plays once.
class Sequence : public Tween {
public:
    Sequence();

    Sequence Append(const Tween& member) const;
    Sequence Join(const Tween& member) const;  // Adds a tween that starts together with the one appended last.
    Sequence Insert(float at, const Tween& member) const;
    Sequence Wait(float seconds) const;
    Sequence Call(std::function<void()> listener) const;
};

// How a tween reads and writes its value. Neither function is called after the tween's target is destroyed.
struct TweenAccess {
    std::function<TweenedValue()> get;
    std::function<void(const TweenedValue&)> set;
};

Tween TweenTo(Object& target, TweenAccess access, const TweenedValue& end, float seconds);

// Moves the value around its start by the offset that `sway` returns for each share of the time, and ends exactly at the start.
Tween TweenAround(Object& target, TweenAccess access, std::function<Vec3(float)> sway, float seconds);

// Creates a TweenAccess for a property. Getter and setter are member functions of the target, or functions that take it as their first
// argument.
template <class T, class Getter, class Setter>
TweenAccess AccessTo(T& target, Getter get, Setter set) {
    using Value = std::remove_cvref_t<std::invoke_result_t<Getter, T&>>;
    return {[&target, get] { return TweenedValue(std::invoke(get, target)); },
            [&target, set](const TweenedValue& value) { std::invoke(set, target, value.As<Value>()); }};
}

// Tweens a property by its getter and setter, for example TweenTo(lamp, &Lamp::Brightness, &Lamp::SetBrightness, 1, 0.5f)
template <class T, class Getter, class Setter>
Tween TweenTo(T& target, Getter get, Setter set, const TweenedValue& end, float seconds) {
    return TweenTo(target, AccessTo(target, get, set), end, seconds);
}

// Kills all tweens of a target, and returns their number. With `complete`, each one first jumps to its end and notifies its listeners,
// unless it loops for ever.
int KillTweens(const Object& target, bool complete = false);

}  // namespace tallivar
