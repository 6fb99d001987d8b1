#include "game/battle/actions/conditions/PassiveStateAction.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/actions/ActionManager.h"
#include "game/battle/actions/conditions/EmoStateAction.h"
#include "game/battle/actions/motion/MoveAction.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/CharacterTotalExtra.h"
#include "game/battle/character/looks/BaseParameters.h"

namespace tallivar {

void PassiveStateAction::Describe(Fields<PassiveStateAction>& f) { f("recoverySpeed", &PassiveStateAction::recoverySpeed); }
REGISTER(PassiveStateAction);

bool PassiveStateAction::EnterState(PassiveStateType type, float time, bool showEmotion, bool freezeMotor) {
    if (time == 0 || !Enabled() || !CanAct()) return false;
    ExitState();
    timeLeft_ = time;
    Apply(type, freezeMotor);

    EmoStateAction* emotion = showEmotion ? Manager()->FindAction<EmoStateAction>() : nullptr;
    showsEmotion_ = emotion;
    if (emotion) emotion->EnterState(type);
    return true;
}

void PassiveStateAction::ExitState(bool showEmotion) {
    if (!state_) return;
    Apply({}, false);
    if (std::exchange(showsEmotion_, false) && showEmotion) Manager()->FindAction<EmoStateAction>()->ExitState();
}

void PassiveStateAction::Apply(std::optional<PassiveStateType> state, bool freezeMotor) {
    state_ = state;
    needUpdate_ = state.has_value();
    if (StateMachine* machine = Total()->Animator()) machine->SetInt(BaseParameters::PassiveStateID, state ? static_cast<int>(*state) : 0);
    if (auto* move = Manager()->FindAction<MoveAction>()) move->SetHeld(MoveAction::Hold::PassiveState, freezeMotor);
}

void PassiveStateAction::UpdateAction(float dt) {
    if (Total()->Extra()->IsAnimFrozen()) return;
    timeLeft_ -= dt * recoverySpeed;
    if (timeLeft_ <= 0 || Total()->IsDead()) ExitState();
}

}  // namespace tallivar
