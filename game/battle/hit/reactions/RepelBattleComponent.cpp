/*
 * Starts a knock-back on the character whose hurt body enters the volume. The collider leads to
 * its trigger, the trigger to a BeDamagedBattleComponent, and that to the character, whose
 * BeRepelledAction does the moving. If a link of this chain is missing, nothing happens.
 */
#include "game/battle/hit/reactions/RepelBattleComponent.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/BeRepelledAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/BeDamagedBattleComponent.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/battle/hit/volumes/BattleObjectTrigger.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

REGISTER(RepelBattleComponent);

void RepelBattleComponent::Describe(Fields<RepelBattleComponent>& f) { f("distance", &RepelBattleComponent::distance); }

void RepelBattleComponent::OnValidCallBack(Collider& entering) {
    BattleObjectTrigger* other = entering.Get<BattleObjectTrigger>();
    const BeDamagedBattleComponent* body = other ? other->GetBattleComponent<BeDamagedBattleComponent>() : nullptr;
    const CharacterTotalController* target = body ? body->HandleTotal() : nullptr;
    if (!target || target == HandleTotal() || body->isInvincible || !target->actionManager) return;
    BeRepelledAction* action = target->actionManager->FindAction<BeRepelledAction>();
    // Leaving here during a running knock-back also gives the check after EnterBeRepelled its
    // meaning: BeRepelled was false before that call, so true means that it has taken effect.
    if (!action || action->BeRepelled()) return;

    // Without y, a target at (3, 1, 4) and a volume at the origin give (0.6, 0, 0.8). If the two
    // differ only in height there is no direction, and the target is pushed along x against its
    // own facing.
    const Vec3 away = Normalised(RemoveY(target->Position() - battleObject->SelfTrans().Position()));
    action->EnterBeRepelled(battleObject->GetBattleComponent<DamageBattleComponent>(), distance.FinalValue(), HandleTotal(),
                            away == Vec3(0) ? Vec3(-target->Facing(), 0, 0) : away);
    if (action->BeRepelled()) onRepelAction.Raise(*action);
}

}  // namespace tallivar
