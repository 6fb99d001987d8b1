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

// The motor adds outside velocities to the one it has, and then brakes. So each tick first takes the last one's away, unless a walk or
// a lunge has just written a new one; and one more tick follows the push, to do only that.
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
