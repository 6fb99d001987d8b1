/*
 * Turns a character's speed, time scale, freezes and colour flashes into settings of its state
 * machine and materials. Speed changes go through SetSpeed, which combines the three factors, and
 * a freeze is a speed of 0 with the earlier speed kept in tempSpeed_. The frame hook runs only for
 * shaking and the late hook only for a flash. When a hero changes shape, TransValueToShape hands
 * over the listeners and the freeze, and both shapes then read the same time scale and
 * AnimSpeedValue.
 */
#include "game/battle/character/looks/CustomAnimator.h"

#include <algorithm>

#include "engine/animation/figures/Figure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/MeshVisual.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/SkeletonAnimatorForTallivar.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/presentation/figures/MaterialGhost.h"

namespace tallivar {

void CustomAnimator::Describe(Fields<CustomAnimator>& f) {
    f("meshTrans", &CustomAnimator::meshTrans);
    f("baseIntensity", &CustomAnimator::baseIntensity);
    f("speed", &CustomAnimator::speed_);
    f("animSpeedValue", &CustomAnimator::animSpeedValue_);
}
REGISTER(CustomAnimator);
REGISTER(CustomAnimatorForAnimation);

SceneObject& CustomAnimator::MeshTrans() const { return meshTrans ? *meshTrans : GetObject(); }

StateMachine* CustomAnimator::Animator() const {
    // Searches again on each call until a state machine is found, then keeps it.
    if (!animator_) animator_ = Get<StateMachine>();
    return animator_.Get();
}

SkeletonAnimatorForTallivar* CustomAnimator::SkeletonAnimatorTallivar() const { return skeletonTallivar_.Get(); }

MaterialGhost* CustomAnimator::GetMaterialGhost() const {
    if (!materialGhost_) materialGhost_ = MeshTrans().InChildren<MaterialGhost>(Inactive::Too);
    return materialGhost_.Get();
}

void CustomAnimator::Init() {
    // Needs `total` to be set before Init is called, as it is used here without a check.
    if (StateMachine* animator = Animator()) animator->clock = total->totalUpdateMode;
    skeletonTallivar_ = total->skeletonAnimator.As<SkeletonAnimatorForTallivar>();
    if (!skeletonTallivar_) return;
    // Removing the listener first keeps it single when Init runs more than once.
    skeletonTallivar_->onVisibleChange.Remove(this, &CustomAnimator::SetAnimatorCullMode);
    skeletonTallivar_->onVisibleChange.Add(this, &CustomAnimator::SetAnimatorCullMode);
}

void CustomAnimator::OnEnabled() {
    TimeScaleInit();
    // A flash doesn't continue after the object was disabled, but the next line lets an unfinished
    // shake go on.
    StopColorFrame();
    WantHook(Hook::Frame, isShake_);
}

void CustomAnimator::SetAnimatorCullMode(bool visible) {
    if (StateMachine* animator = Animator()) animator->showing = visible;
}

// ---- Speed and time scale

FloatPriorityNumeric& CustomAnimator::TimeScale() { return NumericsOwner().ITimeScaleObj::TimeScale(); }

// After a change of shape this is the value of the first shape, so a bonus applies to whichever
// shape is active.
FloatNumeric& CustomAnimator::AnimSpeedValue() { return NumericsOwner().animSpeedValue_; }

void CustomAnimator::SetTimeScale(std::optional<float> scale, int priority) {
    TimeScale().SetCoverValue(scale, priority);
    // Applies the new scale to the current speed. That is 0 during a freeze, so a change of time
    // scale doesn't end the freeze.
    SetSpeed(speed_);
}

void CustomAnimator::SetSpeed(float speed) {
    speed_ = speed;
    StateMachine* animator = Animator();
    if (!animator) return;
    const float rate = TimeScaleRateNew();
    // For example, a time scale of 0.5, a speed of 1 and a SpeedRate of 1.5 give 0.75.
    animator->speed = rate * speed * SpeedRate();
    // Only a time scale of 0 disables the machine. During a freeze it stays enabled with a speed
    // of 0.
    animator->SetEnabled(rate > 0);
}

void CustomAnimator::SetNormalSpeed(float speed) {
    if (tempSpeed_) {
        // Changes the speed that FrozenRecovery will restore and leaves the animation frozen.
        tempSpeed_ = speed;
    } else {
        SetSpeed(speed);
    }
}

float CustomAnimator::SpeedRate() {
    const float value = AnimSpeedValue().FinalValue();
    // Both branches flatten out, so large values approach 2 and 0.5 without passing them. A value
    // of 50 gives 1 + 50/100 = 1.5, and -25 gives 1 - 0.5 × 25/50 = 0.75. The split at 0 also
    // keeps both divisors away from 0.
    return value >= 0 ? 1 + value / (value + 50) : 1 - 0.5f * value / (value - 25);
}

// ---- Freeze

void CustomAnimator::SetFrozen(bool isShake) {
    if (total && total->IsDead()) return;
    // A second freeze must not save the speed again, because it would save the 0 of the first and
    // the animation would never resume.
    if (!tempSpeed_) tempSpeed_ = speed_;
    SetSpeed(0);
    isShake_ = isShake;
    WantHook(Hook::Frame, isShake);
}

void CustomAnimator::FrozenRecovery() {
    // Does nothing to the speed if no freeze is running, so it can be called at any time.
    if (const std::optional<float> saved = std::exchange(tempSpeed_, std::nullopt)) SetSpeed(*saved);
    isShake_ = false;
    WantHook(Hook::Frame, false);
    // The shake moves the model around its local origin, so this puts it back.
    MeshTrans().SetLocalPosition({});
}

// Shakes the model in each frame at full speed, and in every second frame at half speed.
void CustomAnimator::OnFrame() {
    if (!tempSpeed_ || !isShake_ || (shakeTime_ += Time::Scale()) < 1) return;
    // Keeps the remainder for the next frame. At a scale of 0.75 the sum reaches 1 in three of
    // four frames, so the model moves in those three.
    shakeTime_ -= 1;
    Random& dice = The<CosmeticRandom>();
    MeshTrans().SetLocalPosition(ShakeOffset * Vec3{dice.Range(-1.f, 1.f), 0, dice.Range(-1.f, 1.f)});
}

// ---- Colour flash

void CustomAnimator::ColorFrame(int frames, float intensity, Colour color, const Curve& curve) {
    ColorFrame(frames / CharacterTotalExtra::secondFrameCount, intensity, color, curve);
}

void CustomAnimator::ColorFrame(float seconds, float intensity, Colour color, const Curve& curve) {
    // Leaves a running flash as it is, and keeps ShowFlash from dividing by a total time of 0.
    if (seconds <= 0) return;
    isColor_ = true;
    colorTime_ = colorTotalTime_ = seconds;
    intensity_ = intensity;
    color_ = color;
    lerpCurve_ = curve;
    WantHook(Hook::Late, true);
    ShowFlash();
}

void CustomAnimator::OnLate() {
    // Stops one frame after the time has run out, so the end of the curve is still shown for a
    // frame.
    if (!isColor_ || colorTime_ <= 0) return StopColorFrame();
    colorTime_ -= Time::Delta();
    ShowFlash();
}

void CustomAnimator::ShowFlash() {
    if (!skeletonTallivar_) return;
    // Runs from 0 to 1. With 0.125 s left of 0.5 s it is 0.75. It can pass 1 in the last frame,
    // which is why the strength is clamped.
    const float progress = 1 - colorTime_ / colorTotalTime_;
    const float strength = Clamp01(lerpCurve_.Empty() ? progress : lerpCurve_.Evaluate(progress));
    ClearFlash();  // so that `Value` returns the values of the materials
    for (const Ref<MeshVisual>& visual : skeletonTallivar_->Visuals()) {
        if (!visual) continue;
        const float ownLight = visual->Value(values::lightIntensity).AsNumber();
        visual->Set(values::colour, Lerp(visual->Value(values::colour).AsColour(), color_, strength));
        // With no light of its own, a baseIntensity of 0.1, a target of 5 and a strength of 0.5,
        // the material gets 2.55.
        visual->Set(values::lightIntensity, Lerp(std::max(ownLight > 0 ? ownLight : baseIntensity, 0.01f), intensity_, strength));
    }
}

void CustomAnimator::ClearFlash() {
    if (!skeletonTallivar_) return;
    for (const Ref<MeshVisual>& visual : skeletonTallivar_->Visuals()) {
        if (!visual) continue;
        visual->Clear(values::colour);
        visual->Clear(values::lightIntensity);
    }
}

void CustomAnimator::StopColorFrame() {
    // Clears the materials only if a flash was running, so that a stop without one leaves their
    // values alone.
    if (std::exchange(isColor_, false)) ClearFlash();
    WantHook(Hook::Late, false);
}

void CustomAnimator::TransValueToShape(CustomAnimator& other) {
    if (&other == this) return;
    // Passes on the owner instead of this animator, so a chain of changes still leads straight to
    // the first shape.
    other.numericsOwner_ = NumericsOwner();
    other.onTimeScaleChange = std::move(onTimeScaleChange);
    other.onMoveStart = std::move(onMoveStart);
    other.onMoving = std::move(onMoving);
    other.onMoveStop = std::move(onMoveStop);

    // Continues a freeze in the other shape, and resets this one for its next use.
    other.tempSpeed_ = tempSpeed_;
    // Without a freeze the other shape keeps its own speed, but it is set again to include the
    // shared time scale.
    other.SetSpeed(tempSpeed_ ? 0 : other.speed_);
    FrozenRecovery();
}

Figure* CustomAnimatorForAnimation::Anima() const { return Get<Figure>(); }

// The freeze and its recovery call this override, so they also work for a figure that has no state
// machine.
void CustomAnimatorForAnimation::SetSpeed(float speed) {
    speed_ = speed;
    if (Figure* figure = Anima()) figure->GetTracks().timeScale = TimeScaleRateNew() * speed * SpeedRate();
}

void CustomAnimatorForAnimation::SetTimeScale(std::optional<float> scale, int priority) {
    CustomAnimator::SetTimeScale(scale, priority);
    if (Figure* figure = Anima()) figure->GetTracks().timeScale = TimeScaleRateNew() * speed_;
}

}  // namespace tallivar
