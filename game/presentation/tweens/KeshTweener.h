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

    // Settings. The delay applies each time that it is enabled
    EaseMethod easeMethod = EaseMethod::linear;
    Style style = Style::Once;
    Curve animationCurve = Curve::Linear();
    bool ignoreTimeScale = true;
    bool useFixedTime = false;
    float delay = 0;
    float duration = 1;
    // If set, `Play` performs the first step inside the call, and enabling the tweener performs one at the end of that frame.
    bool stepsAtOnce = false;
    // `Begin` uses tweeners of group 0, and a `KeshPlayTween` those of its own group.
    int tweenGroup = 0;

    // Raised at each end of a tweener that doesn't loop. Listeners for one run stay, too. `Begin` removes all listeners, so add yours
    // afterwards.
    EventDelegates onFinished;
    // Raised after each step that changed something.
    Event<> onUpdateCallback;

    // Playing: continues from the current state, or starts again. Without an argument, it keeps its direction
    void Play(bool forward) { Play(forward, false); }
    void Play() { Play(forward_); }
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Replay(bool forward) { Play(forward, true); }
    void Replay() { Replay(forward_); }
    void Play(bool forward, bool resetToBeginning);
    // Starts at the point where this fraction of the way is left.
    void Replay(bool forward, float remaining);
    // Reverses the direction. At the start it plays forwards.
    void Toggle() { Play(factor_ > 0 ? !forward_ : true); }
    void TogglePlay() { SetEnabled(!Enabled()); }
    void Active() { SetEnabled(true); }
    void DeActive() { SetEnabled(false); }
    void Stop(bool resetToBeginning = false);
    void Kill();

    // A pause stops its time without disabling it
    void Pause() { paused_ = true; }
    void UnPause() { paused_ = false; }
    void TogglePause() { paused_ = !paused_; }

    // State. Without a duration it always counts as playing forwards
    bool IsPause() const { return paused_; }
    bool IsPlaying() const { return !paused_ && Enabled(); }
    bool IsForward() const { return forward_ || duration == 0; }
    Direction GetDirection() const { return IsForward() ? Direction::Forward : Direction::Reverse; }
    float TweenFactor() const { return factor_; }
    // The change of the factor per second, negative when playing backwards.
    float AmountPerDelta() const { return duration == 0 ? 1000 : (forward_ ? 1 : -1) / std::abs(duration); }

    // Setting the factor directly. The beginning is the end from which it runs. The two `SetupTo` functions are only visible while it isn't
    // running
    void SetTweenFactor(float factor) { factor_ = Clamp01(factor); }
    void SetUpFactor(float factor);
    void ResetToBeginning();
    void SetupToBeginning() { SetupTo(0); }
    void SetupToEnd() { SetupTo(1); }
    // Shows the state for a factor without changing the current one.
    void Sample(float factor, bool isFinished) { OnUpdate(CalcFactorValue(factor), isFinished); }
    // The eased value of a factor, and that of the factor after the next step.
    float CalcFactorValue(float factor) const;
    float GetNextFactor() const;

    // Settings that can be chained. With auto-kill it is destroyed at its end
    KeshTweener* SetAutoKill(bool autoKill) { return Having(autoKill_, autoKill); }
    KeshTweener* SetEasyType(EaseMethod method) { return Having(easeMethod, method); }
    KeshTweener* SetDelay(float seconds) { return Having(delay, seconds); }
    KeshTweener* SetLoopType(Style loopType) { return Having(style, loopType); }
    KeshTweener* SetRecycleAble(bool recycleAble) { return Having(isRecycleAble, recycleAble); }

    // For reuse: resets everything except duration and group. A tweener that belongs to a sequence is never reused
    void ResetValue();
    bool IsRecycleable() const { return isRecycleAble && !isSequenced && !killed_; }
    bool isSequenced = false;
    bool isRecycleAble = true;

    // Use the target's current value as one of the ends
    virtual void SetStartToCurrentValue() {}
    virtual void SetEndToCurrentValue() {}

    void OnFrame() override { Step(); }
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<KeshTweener>& f);

protected:
    // The factor is eased, and may be outside 0 to 1.
    virtual void OnUpdate(float factor, bool isFinished) = 0;
    virtual void OnResetHandle() {}
    virtual void OnBeKilledHandle() {}

    // The object's first matching T, or a new one, reset and running. By default, those of group 0 match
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
    // Without a duration, shows the end inside the call, without raising an event.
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
