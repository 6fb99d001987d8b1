#include "game/input/bindings/InputActionDefinition.h"

#include <algorithm>

namespace tallivar {
namespace {

using enum InputActionId;
constexpr InputActionFlags keyOnly = InputActionFlags::KeyboardRebindable;
constexpr InputActionFlags keyAndPad = InputActionFlags::Rebindable;
constexpr InputActionFlags fixed = InputActionFlags::FixedAction;

// clang-format off
constexpr InputActionDefinition definitions[] = {
    {MoveUp,           Key::W,      PadControl::LeftStickUp,     keyOnly},
    {MoveDown,         Key::S,      PadControl::LeftStickDown,   keyOnly},
    {MoveLeft,         Key::A,      PadControl::LeftStickLeft,   keyOnly},
    {MoveRight,        Key::D,      PadControl::LeftStickRight,  keyOnly},
    {Dodge,            Key::Space,  PadControl::Action1,         keyAndPad, ButtonType::A},
    {Special,          Key::Q,      PadControl::Action3,         keyAndPad, ButtonType::Y},
    {Interact,         Key::E,      PadControl::Action4,         keyAndPad, ButtonType::Interact},
    {ActiveProp1,      Key::X,      PadControl::LeftBumper,      keyAndPad, ButtonType::ZL},
    {ActiveProp2,      Key::Z,      PadControl::LeftTrigger,     keyAndPad, ButtonType::ZR},
    {Purchase,         Key::E,      PadControl::Action1,         keyOnly,   std::nullopt, UIConfirm},
    {LockCommodity,    Key::C,      PadControl::Action3,         keyAndPad},
    {RefreshCommodity, Key::R,      PadControl::Action4,         keyAndPad},
    {UIConfirm,        Key::Return, PadControl::Action1,         fixed,     ButtonType::UIConfirm},  // its key is that of Interact
    {UICancel,         Key::Escape, PadControl::Action2,         fixed,     ButtonType::UICancel},
    {UINavigateUp,     Key::W,      PadControl::DPadUp,          fixed},
    {UINavigateDown,   Key::S,      PadControl::DPadDown,        fixed},
    {UINavigateLeft,   Key::A,      PadControl::DPadLeft,        fixed},
    {UINavigateRight,  Key::D,      PadControl::DPadRight,       fixed},
    {OpenOptionWindow, Key::Escape, PadControl::Menu,            fixed,     ButtonType::OpenOptionWindow},
    {PauseStatus,      Key::Tab,    PadControl::View,            fixed,     ButtonType::PauseStatus},
    {CardInfoHold,     Key::T,      PadControl::LeftStickButton, fixed,     ButtonType::CardInfoHold},
    {UITabPrev,        Key::None,   PadControl::LeftBumper,      fixed,     ButtonType::UITabPrev},
    {UITabNext,        Key::None,   PadControl::RightBumper,     fixed,     ButtonType::UITabNext},
    {UISubTabPrev,     Key::None,   PadControl::LeftTrigger,     fixed},
    {UISubTabNext,     Key::None,   PadControl::RightTrigger,    fixed},
};
// clang-format on

}  // namespace

std::span<const InputActionDefinition> InputActionDefinition::All() { return definitions; }

const InputActionDefinition* InputActionDefinition::Find(InputActionId actionId) {
    const auto found = std::ranges::find(definitions, actionId, &InputActionDefinition::actionId);
    return found == std::end(definitions) ? nullptr : found;
}

}  // namespace tallivar
