/*
 * Times hit-stops and slow motion for one character. Each effect has a flag and a remaining time:
 * a start method sets both and changes the animator or motor, UpdateAction counts the time down,
 * and the matching stop method undoes the change. The three effects run independently, so a
 * character can be frozen and slowed at once.
 */
#include "game/battle/character/combat/CharacterTotalExtra.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/looks/CustomAnimator.h"
#include "game/battle/character/motion/CharacterMotor.h"

namespace tallivar {

REGISTER(CharacterTotalExtra);

void CharacterTotalExtra::FrozenAnimFrame(float seconds, bool isShake, bool isCloseCmd) {
    // A request without a duration leaves a running freeze as it is.
    if (seconds <= 0) return;
    isAnimFrozen_ = true;
    isCloseCmd_ = isCloseCmd;
    animFrozenTime_ = seconds;
    if (total->customAnimator) total->customAnimator->SetFrozen(isShake);
}

void CharacterTotalExtra::StopAnimFrozenFrame() {
    isAnimFrozen_ = isCloseCmd_ = false;
    if (total->customAnimator) total->customAnimator->FrozenRecovery();
}

void CharacterTotalExtra::FrozenMotorFrame(int frames) {
    if (frames < 1) return;
    isMotorFrozen_ = true;
    // The constant is a float, so the division keeps fractions: 16 frames give 0.25 s.
    motorFrozenTime_ = frames / secondFrameCount;
    if (total->motor) total->motor->SetFrozen();
}

// Does nothing without a freeze, because FrozenRecovery would also release a motor that the time scale has paused.
void CharacterTotalExtra::StopMotorFrozenFrame() {
    // The flag is cleared as it is read, so a second call does nothing.
    if (std::exchange(isMotorFrozen_, false) && total->motor) total->motor->FrozenRecovery();
}

void CharacterTotalExtra::StopFrozenFrame() {
    StopAnimFrozenFrame();
    StopMotorFrozenFrame();
}

void CharacterTotalExtra::TimeScale(float seconds, float timeScale) {
    if (timeScale == 0) return;
    isTimeScale_ = true;
    // Zero or negative seconds are accepted, and the slow motion then ends at the next countdown.
    timeScaleTime_ = seconds;
    if (GravityMotor* motor = total->Motor()) motor->SetTimeScale(timeScale, 0);
    if (total->customAnimator) total->customAnimator->SetTimeScale(timeScale, 0);
}

void CharacterTotalExtra::StopTimeScale() {
    isTimeScale_ = false;
    if (GravityMotor* motor = total->Motor()) motor->ClearTimeScale();
    if (total->customAnimator) total->customAnimator->ClearTimeScale();
}

// Freezes run in unscaled time, slow motion in slowed time.
void CharacterTotalExtra::UpdateAction(float deltaTime) {
    if (!isAnimFrozen_ && !isMotorFrozen_ && !isTimeScale_) return;
    const float rate = total->customAnimator ? total->customAnimator->TimeScaleRateNew() : 1;
    // Dividing by the rate undoes the slowdown: 0.005 s at a rate of 0.25 becomes 0.02 s. A rate
    // of 0 can't be divided by, so the frame's own time is used instead.
    const float frameTime = rate > 0 ? deltaTime / rate : Time::Delta();
    AnimFrozenUpdate(frameTime);
    MotorFrozenUpdate(frameTime);
    TimeScaleUpdate(deltaTime);
}

void CharacterTotalExtra::AnimFrozenUpdate(float delta) {
    if (!isAnimFrozen_) return;
    // The check comes before the subtraction. If 0.02 s remain and delta is 0.02, this call leaves
    // 0 and the next one ends the freeze.
    if (animFrozenTime_ <= 0) return StopAnimFrozenFrame();
    animFrozenTime_ -= delta;
}

void CharacterTotalExtra::MotorFrozenUpdate(float delta) {
    if (!isMotorFrozen_) return;
    if (motorFrozenTime_ <= 0) return StopMotorFrozenFrame();
    motorFrozenTime_ -= delta;
}

void CharacterTotalExtra::TimeScaleUpdate(float delta) {
    // Unlike the freezes, this subtracts first, so slow motion ends in the same update in which
    // its time runs out.
    if (isTimeScale_ && (timeScaleTime_ -= delta) <= 0) StopTimeScale();
}

}  // namespace tallivar
