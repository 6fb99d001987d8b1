/*
 * Lets a character throw back flying objects that enter a volume. The rebounding component checks
 * the contact and the character's ability, then the barrage reverses its motion and changes sides.
 * The character's manager is told last.
 */
#include "game/spare/battle/hit/reactions/BarrageBattleComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/battle/skills/entities/FlyingPropSkillEntity.h"

namespace tallivar {

REGISTER(BarrageBattleComponent);

void BarrageBattleComponent::Rebound(CharacterTotalController& by) {
    FlyingPropSkillEntity* entity = GetObject().InParents<FlyingPropSkillEntity>();
    if (!entity) return;
    if (GravityMotor* motor = entity->Motor()) {
        const Vec3 velocity = motor->WorldVelocity();
        // Only the horizontal parts are reversed. A velocity of (3, 1, -2) becomes (-3, 1, 2), so
        // rising or falling goes on.
        motor->SetWorldVelocity({-velocity.x, velocity.y, -velocity.z});
        // The push is reversed too, or it would work against the new velocity.
        if (motor->PushVe() != Vec2(0)) motor->SetInput(-motor->PushVe());
    }
    entity->RefreshTime();

    BattleObjectTrigger& volume = entity->validTrigger ? *entity->validTrigger : *battleObject;
    volume.reboundOwnerTotal = by;
    if (by.status) volume.validList = by.status->attackList;
    // The volume reopens after the owner and the valid list are replaced, so that new contacts are
    // judged for the new side.
    volume.Reopen();
}

REGISTER(ReboundBarrageBattleComponent);

void ReboundBarrageBattleComponent::Describe(Fields<ReboundBarrageBattleComponent>& f) {
    f("always", &ReboundBarrageBattleComponent::always);
}

void ReboundBarrageBattleComponent::OnValidCallBack(Collider& entering) {
    CharacterTotalController* owner = HandleTotal();
    BattleObjectTrigger* other = entering.Get<BattleObjectTrigger>();
    BarrageBattleComponent* barrage = other ? other->GetBattleComponent<BarrageBattleComponent>() : nullptr;
    // A character's own barrage is ignored. With `always`, the status isn't asked, and otherwise a
    // missing status means no rebound.
    if (!owner || !barrage || other->HandleTotal() == owner || !(always || (owner->status && owner->status->CanRebound()))) return;
    barrage->Rebound(*owner);
    if (owner->battleObjectManager) owner->battleObjectManager->ReboundBarrageOver(*this, *barrage);
}

}  // namespace tallivar
