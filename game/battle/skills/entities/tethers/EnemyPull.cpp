/*
 * Moves caught characters by setting their velocity, either along a given direction or towards the
 * caster. Drag and DragHome only supply the velocity, while DragEach decides which characters
 * receive it.
 */
#include "game/battle/skills/entities/tethers/EnemyPull.h"

#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/motion/CharacterMotor.h"
#include "game/common/Lists.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void EnemyPull::Add(CharacterTotalController& caught) { AddCE(caught_, Loan(caught)); }

void EnemyPull::Drag(const CharacterTotalController* caster, Vec3 velocity) const {
    DragEach(caster, [&](Vec3) { return RemoveY(velocity); });
}

void EnemyPull::DragHome(const CharacterTotalController* caster, float speed) const {
    DragEach(caster, [&](Vec3 wayHome) {
        // The characters keep sliding after the last step, so half the speed keeps them from reaching the caster.
        const bool isLastStep = glm::length(wayHome) - speed * Time::step <= letGoDistance;
        return Normalised(RemoveY(wayHome)) * (isLastStep ? speed / 2 : speed);
    });
}

void EnemyPull::DragEach(const CharacterTotalController* caster, FunctionRef<Vec3(Vec3)> velocityFor) const {
    // The distance to the caster decides who is let go, so without a caster even Drag does
    // nothing.
    if (!caster) return;
    for (const Loan<CharacterTotalController>& caught : caught_) {
        if (!caught || !caught->motor) continue;
        const Vec3 wayHome = caster->Position() - caught->Position();
        if (glm::length(wayHome) <= letGoDistance) continue;
        caught->extra->FrozenAnimFrame(3, true, true);
        caught->motor->SetWorldVelocity(velocityFor(wayHome));
        caught->motor->SetHasAddSpeed(true);
    }
}

}  // namespace tallivar
