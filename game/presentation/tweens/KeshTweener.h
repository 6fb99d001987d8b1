#pragma once

#include "engine/core/curves/Curve.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/components/BaseObject.h"
#include "game/presentation/tweens/EventDelegates.h"
#include "game/presentation/tweens/KeshTweenMath.h"

namespace tallivar {

// An animation that belongs to its object: it is part of a template, or `Begin` adds it, and it can be played repeatedly. A factor runs
// from 0 to 1, and subclasses apply it. It runs while it is enabled, and disables itself at its end.
//
//     TweenAlpha::Begin(curtain, 0.4f, 0)->delay = 0.1f;
//
// The first update after enabling doesn't advance the time. For animations that code starts once and forgets, see engine/tween.
class KeshTweener : public BaseObject {
public:
    enum class Style { Once, Loop, PingPong };
    enum class Direction { Reverse = -1, Toggle, Forward };

    // Settings. The delay applies each time that the tweener is enabled
    EaseMethod easeMethod = EaseMethod::linear;
    Style style = Style::Once;
    Curve animationCurve = Curve::Linear();
    bool ignoreTimeScale = true;
    bool useFixedTime = false;
    float delay = 0;
    float duration = 1;
    // Whether the first step is shown at once: inside the call of `Play`, or at the end of the frame in which the tweener is enabled.
    bool stepsAtOnce = false;
    // The group that the tweener belongs to. `Begin` uses tweeners of group 0, and a `KeshPlayTween` those of its own group.
    int tweenGroup = 0;

    // Raised each time the tweener reaches an end, unless it loops. Listeners that are marked as `oneShot` stay, too. `Begin` removes all
    // listeners, so add yours afterwards.
    EventDelegates onFinished;
    // Raised after each step of the animation, but not during its delay or a pause.
    Event<> onUpdateCallback;

    // Start the tweener. `Play` continues from the current state, `Replay` starts again from the beginning. Without an argument, the
    // direction stays the same
    void Play(bool forward) { Play(forward, false); }
    void Play() { Play(forward_); }
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Replay(bool forward) { Play(forward, true); }
    void Replay() { Replay(forward_); }
    void Play(bool forward, bool resetToBeginning);
    // Plays only the last part of the animation. `remaining` is its length, as a fraction of the whole.
    void Replay(bool forward, float remaining);
    // Plays in the opposite direction. If the tweener is at its start, it plays forwards.
    void Toggle() { Play(factor_ > 0 ? !forward_ : true); }
    void TogglePlay() { SetEnabled(!Enabled()); }
    void Active() { SetEnabled(true); }
    void DeActive() { SetEnabled(false); }
    void Stop(bool resetToBeginning = false);
    void Kill();

    // A pause stops the tweener's time without disabling the component
    void Pause() { paused_ = true; }
    void UnPause() { paused_ = false; }
    void TogglePause() { paused_ = !paused_; }

    // The tweener's state. With a duration of 0 it always counts as playing forwards
    bool IsPause() const { return paused_; }
    bool IsPlaying() const { return !paused_ && Enabled(); }
    bool IsForward() const { return forward_ || duration == 0; }
    Direction GetDirection() const { return IsForward() ? Direction::Forward : Direction::Reverse; }
    float TweenFactor() const { return factor_; }
    // Returns by how much the progress changes per second, where 1 is the whole animation. This is negative when playing backwards.
    float AmountPerDelta() const { return duration == 0 ? 1000 : (forward_ ? 1 : -1) / std::abs(duration); }

    // Set the progress, which is a factor from 0 to 1. `ResetToBeginning` sets it to the end from which the tweener plays in its current
    // direction. `SetupToBeginning` and `SetupToEnd` set it to 0 and 1. They only change the object at once if the tweener isn't running
    void SetTweenFactor(float factor) { factor_ = Clamp01(factor); }
    void SetUpFactor(float factor);
    void ResetToBeginning();
    void SetupToBeginning() { SetupTo(0); }
    void SetupToEnd() { SetupTo(1); }
    // Shows what the object looks like at this progress, without changing the tweener's own.
    void Sample(float factor, bool isFinished) { OnUpdate(CalcFactorValue(factor), isFinished); }
    // Return the eased value for this progress, and for the one that the next step will reach
    float CalcFactorValue(float factor) const;
    float GetNextFactor() const;

    // Settings that can be chained. With `SetAutoKill` the tweener is destroyed at its end
    KeshTweener* SetAutoKill(bool autoKill) { return Having(autoKill_, autoKill); }
    KeshTweener* SetEasyType(EaseMethod method) { return Having(easeMethod, method); }
    KeshTweener* SetDelay(float seconds) { return Having(delay, seconds); }
    KeshTweener* SetLoopType(Style loopType) { return Having(style, loopType); }
    KeshTweener* SetRecycleAble(bool recycleAble) { return Having(isRecycleAble, recycleAble); }

    // Prepare the tweener for another use. All settings except duration and group are reset. A tweener that belongs to a sequence is never
    // used again
    void ResetValue();
    bool IsRecycleable() const { return isRecycleAble && !isSequenced && !killed_; }
    bool isSequenced = false;
    bool isRecycleAble = true;

    // Use the object's current value as the start or the end of the animation
    virtual void SetStartToCurrentValue() {}
    virtual void SetEndToCurrentValue() {}

    void OnFrame() override { Step(); }
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<KeshTweener>& f);

protected:
    // Applies the animation's progress to the object. `factor` is already eased, and may therefore be outside 0 to 1.
    virtual void OnUpdate(float factor, bool isFinished) = 0;
    virtual void OnResetHandle() {}
    virtual void OnBeKilledHandle() {}

    // Returns the object's first tweener of type T in group 0, or the first one for which `fits` returns true. If there is none, one is
    // added. It is reset and starts running
    template <class T>
    static T* Recycled(SceneObject& object, float seconds) {
        return Recycled<T>(object, seconds, [](const KeshTweener& tweener) { return tweener.tweenGroup == 0 && !tweener.killed_; });
    }
    template <class T, class Question>
    static T* Recycled(SceneObject& object, float seconds, Question fits) {
        const auto found = std::ranges::find_if(object.Components(), [&](const std::unique_ptr<Component>& component) {
            const T* tweener = dynamic_cast<const T*>(component.get());
            return tweener && fits(*tweener);
        });
        T& tweener = found == object.Components().end() ? object.Add<T>() : static_cast<T&>(**found);
        tweener.ResetValue();
        tweener.duration = seconds;
        tweener.SetEnabled(true);
        return &tweener;
    }
    // If the duration is 0, shows the end at once, without raising an event.
    void EndIfInstant();

private:
    struct Place {
        float factor;
        bool forward;
    };

    template <class T>
    KeshTweener* Having(T& setting, T value) {
        setting = value;
        return this;
    }
    void OnStart() override { Step(); }
    void SetupTo(float factor);
    float CalcDelta() const;
    Place PlaceAfter(float delta) const;
    void Step();
    Routine StepAtFrameEnd();
    void Finish();

    float factor_ = 0, time_ = 0, startTime_ = 0;
    bool forward_ = true, started_ = false, paused_ = false, autoKill_ = false, killed_ = false;
    RoutineHandle stepAtFrameEnd_;
};

ENUM_NAMES(KeshTweener::Style, Once, Loop, PingPong);
ENUM_NAMES(KeshTweener::Direction, Reverse, Toggle, Forward);

}  // namespace tallivar
