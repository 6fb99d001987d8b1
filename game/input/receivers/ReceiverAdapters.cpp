#include "game/input/receivers/ReceiverAdapters.h"

#include <cctype>

#include "engine/core/TypeName.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/SimplePool.h"
#include "game/input/receivers/InputReceiver.h"

namespace tallivar {
namespace {

using Kind = ActionTraits::Kind;
using ActionButton = ReceiveButtonForAction;

ActionTraits TraitsOf(const ActionButton& button) { return button.Action() ? button.Action()->Traits() : ActionTraits(); }

bool MentionsDodge(std::string_view name) {
    return !std::ranges::search(name, std::string_view("dodge"), {}, [](unsigned char letter) { return std::tolower(letter); }).empty();
}

bool Dodges(const ActionButton& button) {
    if (!button.Action()) return false;
    const ActionTraits traits = TraitsOf(button);
    if (traits.kind == Kind::Skill) return MentionsDodge(traits.skillId);
    return traits.kind == Kind::Dodge || MentionsDodge(NameOf(typeid(*button.Action())));
}

bool Interacts(const ActionButton& button) {
    return button.type == ButtonType::Interact || TraitsOf(button).kind == Kind::Talk || TraitsOf(button).kind == Kind::Interact;
}

template <int index>
bool UsesProp(const ActionButton& button) {
    return TraitsOf(button).kind == Kind::ActiveProp && TraitsOf(button).activePropIndex == index;
}

bool IsSpecial(const ActionButton& button) {
    const ActionTraits traits = TraitsOf(button);
    if (!button.Action() || Dodges(button) || Interacts(button) || traits.kind == Kind::ActiveProp) return false;
    return button.type == ButtonType::Y || (traits.kind == Kind::Skill && !traits.skillId.empty()) ||
           (traits.kind == Kind::Attack && traits.attackNumber > 1);
}

// The buttons that an action id may be assigned to. If there are several, the one whose type comes first in `preferred` is chosen,
// otherwise the first in the receiver's list.
struct Claim {
    InputActionId actionId;
    bool (*suits)(const ActionButton& button);
    std::initializer_list<ButtonType> preferred;
};
const Claim claims[] = {
    {InputActionId::Dodge,
     Dodges,
     {ButtonType::A, ButtonType::ZR, ButtonType::B, ButtonType::Y, ButtonType::ZL, ButtonType::R, ButtonType::L, ButtonType::DPadUp,
      ButtonType::DPadDown}},
    {InputActionId::Special,
     IsSpecial,
     {ButtonType::Y, ButtonType::R, ButtonType::ZR, ButtonType::ZL, ButtonType::A, ButtonType::B, ButtonType::X, ButtonType::L,
      ButtonType::DPadUp, ButtonType::DPadDown}},
    {InputActionId::ActiveProp1,
     UsesProp<0>,
     {ButtonType::ZL, ButtonType::DPadUp, ButtonType::L, ButtonType::R, ButtonType::ZR, ButtonType::Y}},
    {InputActionId::ActiveProp2,
     UsesProp<1>,
     {ButtonType::ZR, ButtonType::DPadDown, ButtonType::R, ButtonType::L, ButtonType::ZL, ButtonType::Y}},
    {InputActionId::Interact,
     Interacts,
     {ButtonType::Interact, ButtonType::Y, ButtonType::A, ButtonType::B, ButtonType::X, ButtonType::L, ButtonType::R, ButtonType::ZR,
      ButtonType::ZL}},
};

void Assign(const Claim& claim, const std::vector<ActionButton*>& buttons) {
    if (std::ranges::count(buttons, claim.actionId, &ActionButton::actionId) > 0) return;

    const auto rankOf = [&](const ActionButton* button) { return std::ranges::find(claim.preferred, button->type); };
    ActionButton* best = nullptr;
    for (ActionButton* button : buttons) {
        if (button->actionId != InputActionId::None || !claim.suits(*button)) continue;
        if (!best || rankOf(button) < rankOf(best)) best = button;
    }
    if (best) best->actionId = claim.actionId;
}

// The types from UIConfirm on have the names of their actions.
InputActionId FixedActionOf(ButtonType type) {
    const auto all = InputActionDefinition::All();
    return type < ButtonType::UIConfirm ? InputActionId::None : std::ranges::find(all, type, &InputActionDefinition::buttonType)->actionId;
}

ButtonAction* FindAction(const SceneObject& character, Kind kind) {
    for (ButtonAction* action : character.AllInChildren<ButtonAction>(Inactive::Too)) {
        if (action->Traits().kind == kind) return action;
    }
    return nullptr;
}

}  // namespace

void PlayerInteractInputRuntimeAdapter::Ensure(SceneObject* character) {
    InputReceiver* receiver = character ? character->InChildren<InputReceiver>(Inactive::Too) : nullptr;
    if (!receiver || !(receiver->Find(ButtonType::A) || receiver->Find(ButtonType::Y) || receiver->Find(ButtonType::ZR))) return;
    ButtonAction* action = FindAction(*character, Kind::Talk);
    if (!action) action = FindAction(*character, Kind::Interact);
    if (!action) return;

    auto* button = dynamic_cast<ActionButton*>(receiver->Find(ButtonType::Interact));
    if (!button) {
        button = &receiver->GetObject().Add<ActionButton>();
        button->type = ButtonType::Interact;
        receiver->buttonList.emplace_back(button);
    }
    button->actionId = InputActionId::Interact;
    button->SetAction(action);
}

void InputReceiverActionMigrationAdapter::Ensure(InputReceiver* receiver, bool overrideExisting) {
    if (!receiver) return;
    Scratch<ActionButton*> buttons;
    for (const Ref<ReceiveButtonBase>& listed : receiver->buttonList) {
        auto* button = dynamic_cast<ActionButton*>(listed.Get());
        if (!button) continue;
        const InputActionId fixed = FixedActionOf(button->type);
        if (fixed != InputActionId::None || overrideExisting) button->actionId = fixed;
        buttons->push_back(button);
    }
    for (const Claim& claim : claims) Assign(claim, *buttons);
}

}  // namespace tallivar
