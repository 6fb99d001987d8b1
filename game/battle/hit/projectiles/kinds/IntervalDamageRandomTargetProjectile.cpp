/*
 * Strikes random targets in an area each time the interval has passed. `Fly` runs the components
 * and adds up the time, and `Strike` then works in two passes. It first draws the targets and
 * collects them with their neighbours in one list, and only then deals the damage, so that the
 * effects of a hit can't disturb the selection.
 */
#include "game/battle/hit/projectiles/kinds/IntervalDamageRandomTargetProjectile.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/battle/hit/volumes/Countdown.h"
#include "game/common/Lists.h"
#include "game/common/Marks.h"
#include "game/common/RandomValues.h"
#include "game/presentation/effects/FXManager.h"

namespace tallivar {

REGISTER(IntervalDamageRandomTargetProjectile);

void IntervalDamageRandomTargetProjectile::Describe(Fields<IntervalDamageRandomTargetProjectile>& f) {
    f.Base<ProjectileBase>();
    f("interval", &IntervalDamageRandomTargetProjectile::interval);
    f("radius", &IntervalDamageRandomTargetProjectile::radius);
    f("damageRadius", &IntervalDamageRandomTargetProjectile::damageRadius);
    f("maxTargetCount", &IntervalDamageRandomTargetProjectile::maxTargetCount);
    f("fxName", &IntervalDamageRandomTargetProjectile::fxName).Mark(EffectId);
}

void IntervalDamageRandomTargetProjectile::Fly(float deltaTime) {
    if (!RunComponents(deltaTime)) return;
    sinceStrike_ += deltaTime;
    if (!HasRunOut(interval - sinceStrike_)) return;
    // Starts again from 0 instead of keeping the overshoot, so there is at most one strike per
    // step.
    sinceStrike_ = 0;
    Strike();
}

void IntervalDamageRandomTargetProjectile::Strike() {
    const auto candidates = ProjectileUtility::TargetsWithin(*this, GetObject().Position(), radius);
    Scratch<Loan<CharacterTotalController>> struck;
    for (int drawn = 0; drawn < maxTargetCount && !candidates->empty(); ++drawn) {
        // Swapping the drawn target to the end and removing it there keeps it from being drawn
        // twice. With 3 candidates and a `maxTargetCount` of 5, the loop ends after 3 draws.
        std::swap((*candidates)[Range(0, static_cast<int>(candidates->size()))], candidates->back());
        const Loan<CharacterTotalController> target = candidates->back();
        candidates->pop_back();

        FXManager::Play(fxName, target->Position());
        AddCE(*struck, target);
        for (const auto& beside : ProjectileUtility::TargetsWithin(*this, target->Position(), damageRadius)) AddCE(*struck, beside);
    }

    // A hit can end this flight or start another. The remaining targets belong to the old launch,
    // so they are skipped once the number differs.
    const unsigned launch = Launch();
    for (const Loan<CharacterTotalController>& target : struck) {
        if (target && damageComponent && Launch() == launch) damageComponent->ManualDamage(*target);
    }
}

}  // namespace tallivar
