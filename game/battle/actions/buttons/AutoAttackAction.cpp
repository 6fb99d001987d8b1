#include "game/battle/actions/buttons/AutoAttackAction.h"

#include "engine/animation/figures/StateFigure.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/motion/AnimFlip.h"
#include "game/battle/hit/casting/CharacterCastProjectileComponent.h"

namespace tallivar {

void AutoAttackAction::UpdateAction(float dt) {
    if (dt <= 0 || !CanAct()) return;
    CharacterTotalController& total = *Total();
    StateMachine* machine = total.Animator();
    if (!machine || !total.castProjectileManager || !IsIdle(*machine) || IsAttackingOnAnyLayer(*machine)) return;
    bool needFlip = false;
    if (!total.castProjectileManager->CanAutoCast(needFlip)) return;

    // A little more than the time until the next shot, so that the character keeps facing its target in between.
    constexpr float facingMargin = 0.15f;
    if (needFlip) SetAnimFlip(total.skeletonAnimator->GetObject());
    if (auto* move = Manager()->FindAction<MoveAction>())
        move->HoldFacing(total.castProjectileManager->MainComponent->cdTime + facingMargin);

    // The press ends at once. Otherwise a shot that was interrupted by a dodge would start again.
    Down(dt);
    machine->Update(0);
    CloseParameter();
}
REGISTER(AutoAttackAction);

}  // namespace tallivar
