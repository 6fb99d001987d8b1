// Buff effects that switch a state of the character on while they last.

#include "engine/animation/figures/StateFigure.h"
#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/PassiveStateAction.h"
#include "game/battle/buffs/BuffEntity.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/EmotionCharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/combat/DodgeManager.h"
#include "game/battle/character/looks/BaseParameters.h"
#include "game/battle/character/status/CharacterStatus.h"

namespace tallivar {

// Switches a state on when the buff is added and off when it is removed. If several buffs switch the same state, it stays on until the last
// one ends if it is counted. A simple flag is cleared by the first buff that ends.
class SwitchBuffEffect : public BuffEffectBase {
    // Both hooks are final, so a subclass supplies only Switch. It gets one call with true and one
    // with false for each buff. Layer changes aren't handled, so stacking doesn't switch the state
    // again.
    void OnAdd(BuffManager& manager, BuffEntity&) final { Switch(manager.Total(), true); }
    void OnRemove(BuffManager& manager, BuffEntity&) final { Switch(manager.Total(), false); }
    virtual void Switch(CharacterTotalController& total, bool on) = 0;
};

class BuffEffectBase_CantAutoAttack : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        // The opening and closing calls must stay paired, since the state is counted. The manager
        // is looked up at each call, and a character without one is skipped.
        if (auto* casting = total.castProjectileManager.Get()) on ? casting->OpenCantAutoAttack() : casting->CloseCantAutoAttack();
    }
};
REGISTER(BuffEffectBase_CantAutoAttack);

class BuffEffectBase_ChangeFindTargetType : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        // A plain flag, so it isn't counted. With two such buffs, the end of the first one clears
        // it for both.
        if (total.castProjectileManager) total.castProjectileManager->isFindTargetAroud = on;
    }
};
REGISTER(BuffEffectBase_ChangeFindTargetType);

// The character can also pass through walls.
class BuffEffectBase_CloseBodyCollider : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        // The calls are the other way round than in the classes below: switching this effect on
        // closes the collider.
        if (auto* hub = total.battleObjectManager.Get()) on ? hub->CloseGameBodyCollider() : hub->OpenGameBodyCollider();
    }
};
REGISTER(BuffEffectBase_CloseBodyCollider);

class BuffEffectBase_Invincible : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        if (auto* hub = total.battleObjectManager.Get()) on ? hub->OpenAllBodyInvincible() : hub->CloseAllBodyInvincible();
    }
};
REGISTER(BuffEffectBase_Invincible);

class BuffEffectBase_SetRigidbodyKinematic : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        if (auto* hub = total.battleObjectManager.Get()) on ? hub->OpenRigidbodyKinematic() : hub->CloseRigidbodyKinematic();
    }
};
REGISTER(BuffEffectBase_SetRigidbodyKinematic);

class BuffEffectBase_ReverseNegativeMainAttributeTransform : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        if (total.status) total.status->SetReverseNegativeMainAttributeTransform(on);
    }
};
REGISTER(BuffEffectBase_ReverseNegativeMainAttributeTransform);

class BuffEffectBase_StartDetectMoveEvent : public SwitchBuffEffect {
    // When the buff ends, the flag returns to the character's original setting instead of false. A
    // character that detects movement anyway would otherwise lose that with the first buff that
    // ends.
    void Switch(CharacterTotalController& total, bool on) override { total.triggerMove = on || total.IsOriginTriggerMove(); }
};
REGISTER(BuffEffectBase_StartDetectMoveEvent);

class BuffEffect_DodgeNoCD : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        if (total.dodgeManager) total.dodgeManager->NoCost = on;
    }
};
REGISTER(BuffEffect_DodgeNoCD);

// Hides the character in up to three independent ways, since not every character has each of them:
// the model, the tint of the figure, and a state of the state machine.
class BuffEffectBase_SetInvisible : public SwitchBuffEffect {
    void Switch(CharacterTotalController& total, bool on) override {
        if (auto* shaped = dynamic_cast<EmotionCharacterTotalController*>(&total)) shaped->SetModelShowState(!on);
        // Only the alpha is changed, so the colour of the tint survives. At the end the alpha
        // becomes 1, whatever it was before the buff.
        if (total.skeletonAnimator) total.skeletonAnimator->tint.a = on ? 0 : 1;
        StateMachine* machine = total.Animator();
        // A machine without an invisible state keeps playing what it plays. That also holds at the
        // end, so it isn't forced into idle.
        if (machine && machine->HasState(BaseParameters::InvisibleStateID)) {
            machine->Play(on ? BaseParameters::InvisibleStateID : BaseParameters::IdleID);
        }
    }
};
REGISTER(BuffEffectBase_SetInvisible);

// Each time the buff is stacked, the stun starts again with the buff's full duration.
class BuffEffectBase_Stun : public BuffEffectBase {
    // Returns null if the character has no action manager or no passive state action. The hooks
    // then do nothing, so the buff can still be added to such a character, but doesn't stun it.
    static PassiveStateAction* StateOf(const BuffManager& manager) {
        const ActionManager* actions = manager.Total().actionManager.Get();
        return actions ? actions->FindAction<PassiveStateAction>() : nullptr;
    }
    // This class doesn't derive from SwitchBuffEffect, because it needs the buff's duration, which
    // Switch doesn't receive. OnLayerChanged and OnRepeatAdd come here as well, so the state is
    // entered again without being left first.
    void OnAdd(BuffManager& manager, BuffEntity& buff) override {
        if (PassiveStateAction* state = StateOf(manager)) state->EnterState(PassiveStateType::Shock, buff.lifeTime, true, false);
    }
    void OnLayerChanged(BuffManager& manager, BuffEntity& buff) override { OnAdd(manager, buff); }
    void OnRepeatAdd(BuffManager& manager, BuffEntity& buff) override { OnAdd(manager, buff); }
    void OnRemove(BuffManager& manager, BuffEntity&) override {
        // The state has its own duration, but the buff can be removed earlier, so it is ended here
        // explicitly.
        if (PassiveStateAction* state = StateOf(manager)) state->ExitState(true);
    }
};
REGISTER(BuffEffectBase_Stun);

}  // namespace tallivar
