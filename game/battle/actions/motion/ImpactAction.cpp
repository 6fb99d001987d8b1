/*
 * Sweeps one step ahead of a knocked-back character and handles the first obstacle.
 * BeRepelledAction sets `repeller` beforehand and calls CrashAhead before it moves the character.
 * On a hit, this code stores what was hit, tries to damage it if it is a character, freezes the
 * crashing character for a few frames and raises `onImpact`.
 */
#include "game/battle/actions/motion/ImpactAction.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/actions/motion/SweepAhead.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void ImpactAction::Describe(Fields<ImpactAction>& f) { f("damage", &ImpactAction::damage); }
REGISTER(ImpactAction);

bool ImpactAction::CrashAhead(Vec3 direction, float distance) {
    // The repeller doesn't count as an obstacle, even if the knock-back leads past it.
    const std::optional<RayHit> hit = SweepAhead(*Total(), direction, distance, repeller ? &repeller->GetObject() : nullptr);
    if (!hit) return false;

    auto* other = hit->collider->GetObject().InParents<CharacterTotalController>();
    const BeDamagedBattleComponent* body = other ? FirstHurtBody(*other) : nullptr;
    impactBattleObjectTrigger = body ? body->battleObject : nullptr;
    ImpactNormalDir = -Normalised(RemoveY(hit->normal));
    if (other) Hurt(*other);

    Total()->Extra()->FrozenFrame(frozenFrames, true, false);
    Total()->Extra()->FrozenMotorFrame(frozenFrames);
    onImpact.Raise(*this);
    return true;
}

void ImpactAction::Hurt(CharacterTotalController& other) {
    // Without `damage`, or if AddBeBattleTotal returns false, the crash still freezes the
    // character and raises the event.
    if (damage && damage->AddBeBattleTotal(FirstHurtBody(other), &other)) damage->ManualDamage(other);
}

void ImpactAction::ResetAction() {
    preRepelDamageSource = nullptr;
    repeller = nullptr;
    impactBattleObjectTrigger = nullptr;
}

}  // namespace tallivar
