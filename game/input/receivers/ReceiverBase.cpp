#include "game/input/receivers/ReceiverBase.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/input/ActionSet.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/input/bindings/InputCenter.h"

namespace tallivar {
namespace {

struct GlobalInputSwitch {
    bool enabled = true;
    std::vector<ObjectId> blockers;
};

}  // namespace

bool ReceiverBase::inputEnable() { return The<GlobalInputSwitch>().enabled; }

void ReceiverBase::SetInputEnable(bool enable) { The<GlobalInputSwitch>().enabled = enable; }

void ReceiverBase::SetInputBlocker(const RefBase& blocker, bool blocked) {
    std::vector<ObjectId>& blockers = The<GlobalInputSwitch>().blockers;
    std::erase(blockers, blocker.Id());
    if (blocked && blocker) blockers.push_back(blocker.Id());
}

bool ReceiverBase::IsGlobalInputEnabled() { return inputEnable() && The<GlobalInputSwitch>().blockers.empty(); }

bool ReceiverBase::selfEnable() const {
    const WindowManager* windows = Visitor::Window();
    return selfEnable_ && (ignoreWindowInputBlocker || !windows || !windows->HasInputBlocker());
}

void ReceiverBase::OnFrame() {
    if (The<ActionSets>().UpdateMode() != InputUpdateMode::PhysicsStep) ReceiveIfAllowed();
}

void ReceiverBase::OnStep() {
    if (The<ActionSets>().UpdateMode() != InputUpdateMode::Frame) ReceiveIfAllowed();
}

void ReceiverBase::ReceiveIfAllowed() {
    if ((ignoreGlobalInputEnable || IsGlobalInputEnabled()) && selfEnable()) InputReceive(Time::Delta());
}

std::optional<ButtonStatusType> ReceiverBase::StatusOf(const ReceiveButtonBase& button) const {
    const InputControl* control = button.actionId == InputActionId::None ? &InputCenter::GetControlType(inputIndex, button.type)
                                                                         : InputCenter::GetControl(inputIndex, button.actionId);
    if (!control) return std::nullopt;
    if (control->Pressed()) return ButtonStatusType::Down;
    if (control->Released()) return ButtonStatusType::Up;
    return control->Held() ? std::optional(ButtonStatusType::Press) : std::nullopt;
}

void ReceiverBase::Push(ReceiveJointBase& joint, Vec2 push, float dt) {
    if (!Equal(push, Vec2(0))) joint.PushAction(ClampLength(push, 1), dt);
}

void ReceiverBase::Describe(Fields<ReceiverBase>& f) {
    f("inputIndex", &ReceiverBase::inputIndex);
    f("ignoreWindowInputBlocker", &ReceiverBase::ignoreWindowInputBlocker);
    f("ignoreGlobalInputEnable", &ReceiverBase::ignoreGlobalInputEnable);
    f("buttonList", &ReceiverBase::buttonList);
    f("jointList", &ReceiverBase::jointList);
}

}  // namespace tallivar
