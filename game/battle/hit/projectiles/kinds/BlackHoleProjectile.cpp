/*
 * Pulls characters within a radius towards the projectile's centre. Each step first releases the
 * motors held since the last one, then looks for targets again and holds those it pulls, so a
 * character that leaves the radius is free one step later.
 */
#include "game/battle/hit/projectiles/kinds/BlackHoleProjectile.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

REGISTER(BlackHoleProjectile);

void BlackHoleProjectile::Describe(Fields<BlackHoleProjectile>& f) {
    f.Base<ProjectileBase>();
    f("radius", &BlackHoleProjectile::radius);
    f("pullSpeed", &BlackHoleProjectile::pullSpeed);
    f("breaksOffWithOwner", &BlackHoleProjectile::breaksOffWithOwner);
}

void BlackHoleProjectile::OnStep() {
    // Comes before the early returns, so that no motor stays held when the battle pauses or the
    // projectile ends.
    LetGo();
    if (!IsInit() || !BattleFlags::Now().isRunning) return;
    if (breaksOffWithOwner && (!ownerTotal || IsOverpowered(*ownerTotal->Animator()))) return Clear();
    for (const Loan<CharacterTotalController>& total : ProjectileUtility::TargetsWithin(*this, GetObject().Position(), radius)) {
        // Bosses and characters without a motor aren't pulled.
        if (total->motor && !total->status->IsBoss()) Pull(*total);
    }
}

void BlackHoleProjectile::Pull(CharacterTotalController& total) {
    CharacterMotor& motor = *total.motor;
    held_.push_back(motor);
    motor.closeGroundSmooth = true;
    // Stops the character, because without friction the pulls of several steps would add up. The velocity of walking or a dodge in this
    // step is kept.
    if (!motor.HasAddSpeed() && motor.needFriction) motor.SetLocalVelocity({0, motor.LocalVelocity().y, 0});
    // Dividing by the step gives the speed that reaches the centre in exactly one step, so the
    // pull doesn't overshoot. At 0.1 m and a step of 0.02 s this is 5 m/s, which a `pullSpeed` of
    // 3 limits to 3.
    motor.AddExternalVelocityThisFixed(ClampLength(RemoveY(GetObject().Position() - total.Position()) / Time::step, pullSpeed));
}

void BlackHoleProjectile::LetGo() {
    for (const Ref<CharacterMotor>& motor : held_) {
        // A held character may have gone since the last step, so its reference can be null.
        if (motor) motor->closeGroundSmooth = false;
    }
    held_.clear();
}

}  // namespace tallivar
