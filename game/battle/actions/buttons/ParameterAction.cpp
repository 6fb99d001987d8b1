#include "game/battle/actions/buttons/ParameterAction.h"

#include "engine/animation/machines/StateMachine.h"
#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"

namespace tallivar {

bool ParameterAction::DownAction(float) {
    if (!Write(1)) return false;
    Total()->Animator()->SetFloat(HeldTimeName(), 0);
    StartCountdown();
    return true;
}

bool ParameterAction::PressAction(float dt) {
    if (!Write(2)) return false;
    StateMachine& machine = *Total()->Animator();
    machine.SetFloat(HeldTimeName(), machine.GetFloat(HeldTimeName()) + dt);
    StartCountdown();
    return true;
}

bool ParameterAction::UpAction(float) {
    if (!Write(3)) return false;
    Total()->Animator()->SetFloat(HeldTimeName(), 0);
    return true;
}

// Counts physics steps, because the state machine runs on them: it may not see a press that lasts only two frames.
void ParameterAction::StartCountdown() {
    ticksLeft_ = 2;
    needFixedUpdate_ = true;
}

void ParameterAction::FixedUpdateAction(float dt) {
    if (dt > 0 && --ticksLeft_ <= 0) CloseParameter();
}

void ParameterAction::CloseParameter() {
    needFixedUpdate_ = false;
    Write(0);
}

bool ParameterAction::Write(int value) {
    StateMachine* machine = Total() ? Total()->Animator() : nullptr;
    if (machine) machine->SetInt(ParameterStr(), value);
    return machine;
}

std::uint32_t ParameterAction::HeldTimeName() {
    if (heldTimeName_ == 0) heldTimeName_ = NameHash(std::string(ParameterStr()) + "Press");
    return heldTimeName_;
}

void ExtraAction::Describe(Fields<ExtraAction>& f) {
    f.Base<ButtonAction>();
    f("parameter", &ExtraAction::parameter);
}
REGISTER(ExtraAction);

}  // namespace tallivar
