#include "game/input/bindings/GameInputActionSet.h"

#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "game/input/bindings/InputBindingManager.h"
#include "game/input/prompts/InputPromptService.h"

namespace tallivar {
namespace {

// A button of the gamepad layout without an action id, which therefore can't be rebound. The second player has other keys.
struct FixedButton {
    ButtonType type;
    Key key, secondPlayersKey;
    std::array<PadControl, 4> controls;
};

constexpr FixedButton fixedButtons[] = {
    {ButtonType::B, Key::Space, Key::Pad0, {PadControl::Action2}},
    {ButtonType::X, Key::J, Key::Pad2, {PadControl::Action3}},
    {ButtonType::R, Key::U, Key::RightControl, {PadControl::RightBumper}},
    {ButtonType::L, Key::E, Key::Pad4, {PadControl::LeftBumper}},
    {ButtonType::Select, Key::M, Key::Pad8, {PadControl::Select, PadControl::Menu, PadControl::Options, PadControl::Plus}},
    {ButtonType::Start, Key::N, Key::Pad7, {PadControl::Start}},
    {ButtonType::DPadUp, Key::Key1, Key::Pad7, {PadControl::DPadUp}},
    {ButtonType::DPadDown, Key::Key2, Key::Pad8, {PadControl::DPadDown}},
};

}  // namespace

GameInputActionSet::GameInputActionSet(int index, std::vector<int> deviceIndexList)
    : index_(index), deviceIndexList_(std::move(deviceIndexList)) {
    for (const InputActionDefinition& definition : InputActionDefinition::All()) {
        Action& action = Make(Format("{0}Action", NameOfMember(definition.actionId)));
        actions_[static_cast<size_t>(definition.actionId)] = &action;
        if (definition.buttonType) buttons_[static_cast<size_t>(*definition.buttonType)] = &action;
    }
    for (const FixedButton& button : fixedButtons) {
        Action& action = Make(std::string(NameOfMember(button.type)));
        for (const PadControl control : button.controls) action.Add(control);
        action.Add(index == 1 ? button.secondPlayersKey : button.key);
        buttons_[static_cast<size_t>(button.type)] = &action;
    }

    using enum InputActionId;
    movement_ = &MakeStick("RightJoint", *GetAction(MoveLeft), *GetAction(MoveRight), *GetAction(MoveDown), *GetAction(MoveUp));
    navigation_ = &MakeStick("UINavigate", *GetAction(UINavigateLeft), *GetAction(UINavigateRight), *GetAction(UINavigateDown),
                             *GetAction(UINavigateUp));

    RefreshBindings();
    AssignPads();
    The<Pads>().onAttached.Add(this, &GameInputActionSet::AssignPads);
    The<Pads>().onDetached.Add(this, &GameInputActionSet::AssignPads);
    onLastKindChanged.Add(&InputPromptService::MarkBindingSource);
}

void GameInputActionSet::RefreshBindings() {
    for (const InputActionDefinition& definition : InputActionDefinition::All()) {
        Action& action = *actions_[static_cast<size_t>(definition.actionId)];
        action.Clear();
        action.Add(InputBindingManager::GetGamepadBinding(index_, definition.actionId));
        if (definition.actionId == InputActionId::OpenOptionWindow) action.Add(PadControl::Options);
        action.Add(InputBindingManager::GetKeyboardMouseBinding(index_, definition.actionId));
    }
}

const InputControl& GameInputActionSet::GetButton(ButtonType type) const {
    return type == ButtonType::anykey ? ActivePad().AnyButton() : *buttons_[static_cast<size_t>(type)];
}

void GameInputActionSet::AssignPads() {
    IncludeAll();
    for (const int place : deviceIndexList_) Include(The<Pads>().At(place));
}

}  // namespace tallivar
