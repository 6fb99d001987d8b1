#include "game/input/bindings/InputActionDefinition.h"

#include <algorithm>

namespace tallivar {
namespace {

constexpr InputActionFlags keyOnly = InputActionFlags::KeyboardRebindable;
constexpr InputActionFlags keyAndPad = InputActionFlags::Rebindable;
constexpr InputActionFlags fixed = InputActionFlags::FixedAction;

// clang-format off
constexpr InputActionDefinition definitions[] = {
    {InputActionId::MoveUp,           Key::W,      PadControl::LeftStickUp,     keyOnly},
    {InputActionId::MoveDown,         Key::S,      PadControl::LeftStickDown,   keyOnly},
    {InputActionId::MoveLeft,         Key::A,      PadControl::LeftStickLeft,   keyOnly},
    {InputActionId::MoveRight,        Key::D,      PadControl::LeftStickRight,  keyOnly},
    {InputActionId::Dodge,            Key::Space,  PadControl::Action1,         keyAndPad, ButtonType::A},
    {InputActionId::Special,          Key::Q,      PadControl::Action3,         keyAndPad, ButtonType::Y},
    {InputActionId::Interact,         Key::E,      PadControl::Action4,         keyAndPad, ButtonType::Interact},
    {InputActionId::ActiveProp1,      Key::X,      PadControl::LeftBumper,      keyAndPad, ButtonType::ZL},
    {InputActionId::ActiveProp2,      Key::Z,      PadControl::LeftTrigger,     keyAndPad, ButtonType::ZR},
    {InputActionId::Purchase,         Key::E,      PadControl::Action1,         keyOnly,   std::nullopt, InputActionId::UIConfirm},
    {InputActionId::LockCommodity,    Key::C,      PadControl::Action3,         keyAndPad},
    {InputActionId::RefreshCommodity, Key::R,      PadControl::Action4,         keyAndPad},
    {InputActionId::UIConfirm,        Key::Return, PadControl::Action1,         fixed,     ButtonType::UIConfirm},  // uses the key of Interact
    {InputActionId::UICancel,         Key::Escape, PadControl::Action2,         fixed,     ButtonType::UICancel},
    {InputActionId::UINavigateUp,     Key::W,      PadControl::DPadUp,          fixed},
    {InputActionId::UINavigateDown,   Key::S,      PadControl::DPadDown,        fixed},
    {InputActionId::UINavigateLeft,   Key::A,      PadControl::DPadLeft,        fixed},
    {InputActionId::UINavigateRight,  Key::D,      PadControl::DPadRight,       fixed},
    {InputActionId::OpenOptionWindow, Key::Escape, PadControl::Menu,            fixed,     ButtonType::OpenOptionWindow},
    {InputActionId::PauseStatus,      Key::Tab,    PadControl::View,            fixed,     ButtonType::PauseStatus},
    {InputActionId::CardInfoHold,     Key::T,      PadControl::LeftStickButton, fixed,     ButtonType::CardInfoHold},
    {InputActionId::UITabPrev,        Key::None,   PadControl::LeftBumper,      fixed,     ButtonType::UITabPrev},
    {InputActionId::UITabNext,        Key::None,   PadControl::RightBumper,     fixed,     ButtonType::UITabNext},
    {InputActionId::UISubTabPrev,     Key::None,   PadControl::LeftTrigger,     fixed},
    {InputActionId::UISubTabNext,     Key::None,   PadControl::RightTrigger,    fixed},
};
// clang-format on

}  // namespace

std::span<const InputActionDefinition> InputActionDefinition::All() { return definitions; }

const InputActionDefinition* InputActionDefinition::Find(InputActionId actionId) {
    const auto found = std::ranges::find(definitions, actionId, &InputActionDefinition::actionId);
    return found == std::end(definitions) ? nullptr : found;
}

}  // namespace tallivar
