/*
 * Turns the projectile's direction towards a target by a limited angle per step, and leaves its
 * position to another component. `Advance` waits for the delay and gets a character from `Target`,
 * which keeps a known one as long as `IsWanted` accepts it and otherwise searches at intervals.
 * Without a target the direction stays as it is.
 */
#include "game/battle/hit/projectiles/moves/Move_Chase.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/battle/hit/projectiles/ProjectileUtility.h"
#include "game/common/geometry/Ground.h"
#include "game/config/settings/TallivarGameConfigSetting.h"

namespace tallivar {

namespace {

constexpr float chaseSearchInterval = 0.2f;
constexpr float chaseSearchRadius = 30;  // covers a whole room

// Picks the first setting above 0, in the order move data, component, game default: 0, 0.5 and 1
// give 0.5.
float FirstPositive(float first, float second, float third) { return first > 0 ? first : second > 0 ? second : third; }

}  // namespace

REGISTER(Move_Chase);

void Move_Chase::Describe(Fields<Move_Chase>& f) {
    f.Base<Move>();
    f("chasingDelay", &Move_Chase::chasingDelay);
    f("chasingTargetRotationSpeed", &Move_Chase::chasingTargetRotationSpeed);
}

void Move_Chase::Init() {
    // Drops the old target and its waiting time, so that the next search can happen at once.
    found_ = nullptr;
    untilSearch_ = 0;
}

void Move_Chase::Advance(float deltaTime) {
    const TallivarGameConfigSetting& settings = *TallivarGameConfigSetting::instance();
    if (elapsed_ <= FirstPositive(data_.chasingDelay, chasingDelay, settings.chasingTargetDelayTime)) return;
    const CharacterTotalController* target = Target(deltaTime);
    if (!target) return;

    const float rate = FirstPositive(data_.chasingTargetRotationSpeed, chasingTargetRotationSpeed, settings.chasingTargetRotationSpeed);
    const float most = Degrees(rate) * deltaTime;
    const float wanted = DeltaAngle(GetYRotationAngle3D(MoveDir()), GetYRotationAngle3D(target->GetObject().Position() - Position()));
    // The two angle functions count in opposite directions, hence the minus. At about 3.14 radians
    // per second, a step of 0.02 s allows 3.6 degrees, so a target 90 degrees to the side takes
    // about 25 steps.
    Projectile().SetMoveDir(RotateAroundYAxis(MoveDir(), -Clamp(wanted, -most, most)));
}

const CharacterTotalController* Move_Chase::Target(float deltaTime) {
    // Counts down even while a target is known, so that a replacement can usually be found in the
    // same step in which the target is lost.
    untilSearch_ -= deltaTime;
    for (const CharacterTotalController* known : {Projectile().castTarget.Get(), found_.Get()}) {
        if (known && IsWanted(*known)) return known;
    }
    if (untilSearch_ > 0) return nullptr;
    // Set before the result is known, so that a search without success also waits for the full
    // interval.
    untilSearch_ = chaseSearchInterval;
    found_ = ProjectileUtility::NearestTarget(Projectile(), Position(), chaseSearchRadius,
                                              [this](const CharacterTotalController& each) { return IsWanted(each); });
    return found_.Get();
}

bool Move_Chase::IsWanted(const CharacterTotalController& total) const {
    const Ref<DamageBattleComponent>& damage = Projectile().damageComponent;
    // A character that the damage component remembers is no longer wanted, which sends the
    // projectile on to the next one after a hit. Without that component, hits don't rule anyone
    // out.
    return Projectile().MayHit(total) && !(damage && damage->Remembers(total));
}

}  // namespace tallivar
