#include "game/battle/actions/motion/BePushAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/actions/motion/LevelVelocity.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/skills/DodgeSkillAbility.h"

namespace tallivar {

void BePushAction::SetPushSpeed(Vec3 direction, float speed, float maxTime) {
    if (!Total() || !Total()->motor || DodgeSkillAbility::IsDodging(*Total())) return;
    if (const auto* repel = Manager()->FindAction<BeRepelledAction>(); repel && repel->BeRepelled()) return;
    velocity_ = Normalised(direction) * speed;
    timeLeft_ = maxTime;
    needFixedUpdate_ = true;
}

void BePushAction::EndPush() {
    timeLeft_ = 0;
    needFixedUpdate_ = false;
}

// The motor adds external velocities to its current one, and then brakes. So each step first removes the velocity of the previous step,
// unless walking or a lunge has just set a new one. One more step after the push does only that.
void BePushAction::FixedUpdateAction(float dt) {
    if (dt <= 0 || Total()->Extra()->IsMotorFrozen()) return;
    CharacterMotor& motor = *Total()->motor;
    if (!motor.HasAddSpeed()) StopLevel(motor);
    if (!IsPushed()) return EndPush();

    motor.SetHasAddSpeed(true);
    motor.AddExternalVelocityThisFixed(velocity_ * std::min(timeLeft_ / dt, 1.f));
    timeLeft_ -= dt;
}
REGISTER(BePushAction);

}  // namespace tallivar
