/*
 * Moves a factor between 0 and 1 over time and hands its eased value to the subclass. `Step` takes
 * the time from `CalcDelta`, waits for the delay, lets `PlaceAfter` compute the new factor and
 * direction, and then calls `Sample` or, at the end of a tweener that runs once, `Finish`.
 * `started_` ties this together: while it is false, the next step restarts the time and the delay.
 * Disabling clears it but keeps `factor_`, so a later `Play` continues from the same place.
 */
#include "game/presentation/tweens/KeshTweener.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/config/settings/RuntimeConfigWarmup.h"
#include "game/presentation/tweens/KeshTweenSetting.h"

namespace tallivar {

REGISTER_SETTINGS(KeshTweenSetting);

void KeshTweener::Describe(Fields<KeshTweener>& f) {
    f("easeMethod", &KeshTweener::easeMethod);
    f("style", &KeshTweener::style);
    f("animationCurve", &KeshTweener::animationCurve);
    f("ignoreTimeScale", &KeshTweener::ignoreTimeScale);
    f("useFixedTime", &KeshTweener::useFixedTime);
    f("delay", &KeshTweener::delay);
    f("duration", &KeshTweener::duration);
    f("tweenGroup", &KeshTweener::tweenGroup);
    f("onFinished", &KeshTweener::onFinished);
    f.Operation("PlayForward", &KeshTweener::PlayForward);
    f.Operation("PlayReverse", &KeshTweener::PlayReverse);
    f.Operation("Replay", static_cast<void (KeshTweener::*)()>(&KeshTweener::Replay));
    f.Operation("Toggle", &KeshTweener::Toggle);
    f.Operation("TogglePlay", &KeshTweener::TogglePlay);
    f.Operation("Active", &KeshTweener::Active);
    f.Operation("DeActive", &KeshTweener::DeActive);
    f.Operation("ResetToBeginning", &KeshTweener::ResetToBeginning);
    f.Operation("SetUpFactor", &KeshTweener::SetUpFactor);
}

// ---- Playing

void KeshTweener::Play(bool forward, bool resetToBeginning) {
    forward_ = forward;
    SetEnabled(true);
    // Needs the new `forward_`, which decides whether the beginning is 0 or 1.
    if (resetToBeginning) ResetToBeginning();
    if (stepsAtOnce) Step();
}

void KeshTweener::OnEnabled() {
    if (stepsAtOnce && isStarted) stepAtFrameEnd_ = Start(StepAtFrameEnd());
}

void KeshTweener::OnDisabled() {
    started_ = false;
    // `Step` doesn't check whether the tweener is enabled, so a waiting step would still move it
    // after it was disabled.
    stepAtFrameEnd_.Stop();
}

Routine KeshTweener::StepAtFrameEnd() {
    co_await EndOfFrame();
    Step();
}

void KeshTweener::Replay(bool forward, float remaining) {
    Replay(forward);
    // Must follow the call above, which sets the factor to the beginning. With 0.25 remaining, it
    // becomes 0.75 forwards and 0.25 backwards.
    SetUpFactor(forward ? 1 - remaining : remaining);
}

void KeshTweener::Stop(bool resetToBeginning) {
    SetEnabled(false);
    if (resetToBeginning) ResetToBeginning();
}

void KeshTweener::Kill() {
    // `ResetValue` doesn't clear this, so a killed tweener isn't recycled even while the object
    // still has it.
    killed_ = true;
    OnBeKilledHandle();
    Destroy(this);
}

void KeshTweener::SetUpFactor(float factor) {
    SetTweenFactor(factor);
    Sample(factor_, false);
}

void KeshTweener::ResetToBeginning() {
    started_ = false;
    SetUpFactor(IsForward() ? 0 : 1);
}

void KeshTweener::SetupTo(float factor) {
    factor_ = factor;
    if (!IsActiveAndEnabled()) Sample(factor, false);
}

void KeshTweener::ResetValue() {
    static const Curve ramp = Curve::Linear();
    easeMethod = EaseMethod::linear;
    style = Style::Once;
    animationCurve = ramp;
    ignoreTimeScale = forward_ = true;
    useFixedTime = started_ = paused_ = autoKill_ = false;
    stepAtFrameEnd_.Stop();
    delay = factor_ = time_ = 0;
    onUpdateCallback.RemoveAll();
    onFinished.Clear();
    OnResetHandle();
}

void KeshTweener::EndIfInstant() {
    // Zero and negative durations both end here. This bypasses `Finish`, so `factor_` stays as it
    // was.
    if (duration > 0) return;
    Sample(1, true);
    SetEnabled(false);
}

// ---- Progress

float KeshTweener::CalcFactorValue(float factor) const {
    // Only the input is limited. The eased result can leave 0 to 1, as with `easeOutBack`.
    factor = Clamp01(factor);
    if (easeMethod != EaseMethod::linear) return Eased(KeshTweenMath::EaseOf(easeMethod), factor);
    return animationCurve.Empty() ? factor : animationCurve.Evaluate(factor);
}

float KeshTweener::GetNextFactor() const { return CalcFactorValue(PlaceAfter(CalcDelta()).factor); }

float KeshTweener::CalcDelta() const {
    bool unscaled = ignoreTimeScale;
    float scale = 1;
    if (const KeshTweenSetting* setting = KeshTweenSetting::instance(); !setting->justEnableOnEditor) {
        // The common setting overrides the tweener's own choice of clock, and its speed multiplies
        // either clock: a delta of 0.02 at `timeScale` 0.5 gives 0.01.
        if (setting->ignoreTimeType != IgnoreTimeType::DontChanged) {
            unscaled = setting->ignoreTimeType == IgnoreTimeType::ForceIgnoreTimeScale;
        }
        scale = setting->timeScale;
    }
    const Clocks& clocks = The<Clocks>();
    if (useFixedTime) return (unscaled ? clocks.unscaledStep : clocks.step).delta * scale;
    return (unscaled ? clocks.unscaled : clocks.scaled).delta * scale;
}

KeshTweener::Place KeshTweener::PlaceAfter(float delta) const {
    const float factor = factor_ + (duration == 0 ? 1 : (forward_ ? delta : -delta) / std::abs(duration));
    if (factor >= 0 && factor <= 1) return {factor, forward_};

    // The part beyond the end carries over, so no time is lost at a turn. For 1.2, `Loop`
    // continues at 0.2, and `PingPong` at 0.8 backwards.
    const float beyond = std::abs(factor) - std::floor(std::abs(factor));
    if (style == Style::Loop && factor > 1) return {beyond, forward_};
    if (style == Style::PingPong) return {factor > 1 ? 1 - beyond : beyond, !forward_};
    return {factor, forward_};
}

void KeshTweener::Step() {
    float delta = CalcDelta();
    if (!std::exchange(started_, true)) {
        delta = time_ = 0;
        // Copied here, so `delay` can still be set after `Begin` until the first step.
        startTime_ = delay;
    }
    if (paused_) return;
    time_ += delta;
    if (time_ < startTime_) return;

    const Place place = PlaceAfter(delta);
    factor_ = place.factor;
    forward_ = place.forward;
    // A duration of 0 needs its own test: it moves the factor from 0 to exactly 1, which isn't
    // beyond the end.
    if (style == Style::Once && (duration == 0 || factor_ > 1 || factor_ < 0)) {
        Finish();
    } else {
        Sample(factor_, false);
    }
    onUpdateCallback.Raise();
}

void KeshTweener::Finish() {
    factor_ = Clamp01(factor_);
    Sample(factor_, true);
    // Disabled before the event, so that a listener can play the tweener again without this line
    // undoing it.
    SetEnabled(false);
    onFinished.Raise();
    if (autoKill_) Kill();
}

}  // namespace tallivar
