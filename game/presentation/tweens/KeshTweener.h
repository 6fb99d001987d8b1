#pragma once

#include "engine/core/curves/Curve.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Routine.h"
#include "game/Framework/components/BaseObject.h"
#include "game/presentation/tweens/EventDelegates.h"
#include "game/presentation/tweens/KeshTweenMath.h"

namespace tallivar {

// A movement that is part of its object: it stands in a template, or `Begin` puts it there, and it can be played again and again.
// A factor runs from 0 to 1 and a subclass shows it. It runs while it is enabled, and switches itself off at its end.
//
//     TweenAlpha::Begin(curtain, 0.4f, 0)->delay = 0.1f;
//
// The first step after enabling takes no time. For a movement that code makes once and forgets, see engine/tween.
class KeshTweener : public BaseObject {
public:
    enum class Style { Once, Loop, PingPong };
    enum class Direction { Reverse = -1, Toggle, Forward };

    // How it runs. The delay is waited each time it is enabled
    EaseMethod easeMethod = EaseMethod::linear;
    Style style = Style::Once;
    Curve animationCurve = Curve::Linear();
    bool ignoreTimeScale = true;
    bool useFixedTime = false;
    float delay = 0;
    float duration = 1;
    // `Play` then plays one step inside the call, and switching it on again plays one at the end of that frame.
    bool stepsAtOnce = false;
    // `Begin` takes those of group 0, and a `KeshPlayTween` those of its own.
    int tweenGroup = 0;

    // At each end of one that runs once; entries for one run stay, too. `Begin` empties it, so add yours afterwards.
    EventDelegates onFinished;
    // After each step that moved.
    Event<> onUpdateCallback;

    // Playing: on from where it stands, or from the start. Without a direction it keeps its own
    void Play(bool forward) { Play(forward, false); }
    void Play() { Play(forward_); }
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }
    void Replay(bool forward) { Play(forward, true); }
    void Replay() { Replay(forward_); }
    void Play(bool forward, bool resetToBeginning);
    // From the point that has so much of the way still before it.
    void Replay(bool forward, float remaining);
    // Turns round; at the start it goes forward.
    void Toggle() { Play(factor_ > 0 ? !forward_ : true); }
    void TogglePlay() { SetEnabled(!Enabled()); }
    void Active() { SetEnabled(true); }
    void DeActive() { SetEnabled(false); }
    void Stop(bool resetToBeginning = false);
    void Kill();

    // A pause stops its time without switching it off
    void Pause() { paused_ = true; }
    void UnPause() { paused_ = false; }
    void TogglePause() { paused_ = !paused_; }

    // How it stands. Without a duration it always counts as going forward
    bool IsPause() const { return paused_; }
    bool IsPlaying() const { return !paused_ && Enabled(); }
    bool IsForward() const { return forward_ || duration == 0; }
    Direction GetDirection() const { return IsForward() ? Direction::Forward : Direction::Reverse; }
    float TweenFactor() const { return factor_; }
    // The factor's change in a second, with the sign of the direction.
    float AmountPerDelta() const { return duration == 0 ? 1000 : (forward_ ? 1 : -1) / std::abs(duration); }

    // Moving the factor by hand. The beginning is the end that it runs from; the two `SetupTo` show only while it doesn't run
    void SetTweenFactor(float factor) { factor_ = Clamp01(factor); }
    void SetUpFactor(float factor);
    void ResetToBeginning();
    void SetupToBeginning() { SetupTo(0); }
    void SetupToEnd() { SetupTo(1); }
    // Shows a factor without going there.
    void Sample(float factor, bool isFinished) { OnUpdate(CalcFactorValue(factor), isFinished); }
    // The eased value of a factor, and of the one that the next step would reach.
    float CalcFactorValue(float factor) const;
    float GetNextFactor() const;

    // Settings, one after the other. With auto-kill it is destroyed at its end
    KeshTweener* SetAutoKill(bool autoKill) { return Having(autoKill_, autoKill); }
    KeshTweener* SetEasyType(EaseMethod method) { return Having(easeMethod, method); }
    KeshTweener* SetDelay(float seconds) { return Having(delay, seconds); }
    KeshTweener* SetLoopType(Style loopType) { return Having(style, loopType); }
    KeshTweener* SetRecycleAble(bool recycleAble) { return Having(isRecycleAble, recycleAble); }

    // For reuse: as new, but for duration and group. One that belongs to a sequence is never reused
    void ResetValue();
    bool IsRecycleable() const { return isRecycleAble && !isSequenced && !killed_; }
    bool isSequenced = false;
    bool isRecycleAble = true;

    // Takes what the target shows now as one of its ends
    virtual void SetStartToCurrentValue() {}
    virtual void SetEndToCurrentValue() {}

    void OnFrame() override { Step(); }
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<KeshTweener>& f);

protected:
    // The factor is eased, and may overshoot.
    virtual void OnUpdate(float factor, bool isFinished) = 0;
    virtual void OnResetHandle() {}
    virtual void OnBeKilledHandle() {}

    // The object's first T that fits, or a new one: as new, and running. Unless told otherwise, those of group 0 fit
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
    // One without a duration shows its end inside the call, without an event.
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
