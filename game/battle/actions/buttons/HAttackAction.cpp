/*
 * Connects a button to the character's special attack, which is either charged while the button is
 * held or released with a single click. TryDown checks the character's state, starts the attack
 * and records in isDown_ whether the press was taken. PressAction and UpAction rely on that flag
 * and ignore a button whose press was refused.
 */
#include "game/battle/actions/buttons/HAttackAction.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/actions/states/StateTags.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/skills/DodgeSkillAbility.h"
#include "game/battle/skills/specials/HAtkManager_Chargable.h"

namespace tallivar {

void HAttackAction::Describe(Fields<HAttackAction>& f) {
    f.Base<ButtonAction>();
    f("parameter", &HAttackAction::parameter);
    f("chargeParameter", &HAttackAction::chargeParameter);
}
REGISTER(HAttackAction);

PressResult HAttackAction::TryDown(float dt) {
    // Cleared before the checks, so that a refused press can't continue an earlier one.
    isDown_ = false;
    HAtkManager* slot = Total()->hAtkManager.Get();
    StateMachine* machine = Total()->Animator();
    if (!slot || !machine || Total()->IsDead()) return PressResult::Refused;

    // Checks the state before Click, which already pays the cost. The update makes a stun from this frame visible in the state.
    machine->Update(0);
    if (DodgeSkillAbility::IsDodging(*Total())) return PressResult::BusyWithOther;
    const bool isAttacking = IsAttacking(*machine, 0);
    // A running attack doesn't block the press, but any other state that isn't idle does.
    if (!IsIdle(*machine) && !isAttacking) return PressResult::TooEarly;

    if (auto* chargeable = RememberedCast<HAtkManager_Chargable>(*slot)) {
        chargeable->Prepare();
    } else if (auto* click = RememberedCast<HAtkManager_SingleClick>(*slot)) {
        if (!click->IsValid()) return PressResult::Refused;
        click->Click();
        // From idle, no state is played here. During an attack, the named state is played directly
        // to interrupt it.
        if (const std::string_view state = click->InterruptAnimatorStateName(); isAttacking && !state.empty()) machine->Play(state);
    }
    isDown_ = ParameterAction::DownAction(dt);
    machine->Update(0);
    return isDown_ ? PressResult::Taken : PressResult::Refused;
}

bool HAttackAction::PressAction(float dt) {
    if (!isDown_) return false;
    if (auto* chargeable = RememberedCast<HAtkManager_Chargable>(*Total()->hAtkManager)) {
        if (!chargeable->IsValid()) return false;
        chargeable->Charge();
        // Passes the current charge layer to the state machine on each held call, after Charge has
        // run.
        Total()->Animator()->SetFloat(chargeParameter, chargeable->ChargeLayer());
    }
    return ParameterAction::PressAction(dt);
}

bool HAttackAction::UpAction(float dt) {
    // Reads and clears the flag in one step, so a second release without a new press does nothing.
    if (!std::exchange(isDown_, false)) return false;
    if (auto* chargeable = RememberedCast<HAtkManager_Chargable>(*Total()->hAtkManager)) {
        if (!chargeable->IsValid()) return false;
        chargeable->Release();
    }
    return ParameterAction::UpAction(dt);
}

void HAttackAction::ResetAction() {
    isDown_ = false;
    KeepsEarlyPress::ResetAction();
}

}  // namespace tallivar
