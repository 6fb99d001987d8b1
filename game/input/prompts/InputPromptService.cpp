#include "game/input/prompts/InputPromptService.h"

#include <utility>

#include "engine/core/The.h"
#include "game/common/text/I18n.h"
#include "game/input/bindings/InputBindingManager.h"

namespace tallivar {
namespace {

struct PromptDevice {
    InputPromptDeviceType type = InputPromptDeviceType::KeyboardMouse;
    bool isFinger = false, isMouse = false;
    Event<InputPromptDeviceType> onChanged;
};

// Combines the two events that can change a prompt.
struct PromptChanges : Object {
    PromptChanges() {
        InputPromptService::OnPromptDeviceTypeChanged().Add(this, &PromptChanges::Tell);
        InputBindingManager::OnBindingsChanged().Add(this, &PromptChanges::Tell);
    }
    void Tell() { onChanged.Raise(); }

    Event<> onChanged;
};

// clang-format off
constexpr std::pair<std::string_view, std::string_view> shortNames[] = {
    {"LeftShift", "Left Shift"},  {"RightShift", "Right Shift"},  {"LeftAlt", "Left Alt"},   {"RightAlt", "Right Alt"},
    {"LeftControl", "Left Ctrl"}, {"RightControl", "Right Ctrl"}, {"Escape", "Esc"},         {"Return", "Enter"},
    {"Action1", "A"},             {"Action2", "B"},               {"Action3", "X"},          {"Action4", "Y"},
    {"LeftBumper", "LB"},         {"RightBumper", "RB"},          {"LeftTrigger", "LT"},     {"RightTrigger", "RT"},
    {"DPadUp", "DPad Up"},        {"DPadDown", "DPad Down"},      {"DPadLeft", "DPad Left"}, {"DPadRight", "DPad Right"},
    {"LeftStickButton", "L3"},    {"RightStickButton", "R3"}};

constexpr std::pair<InputActionId, std::string_view> displayNameKeys[] = {
    {InputActionId::MoveUp, "9000_157"},       {InputActionId::MoveDown, "9000_240"},      {InputActionId::MoveLeft, "9000_241"},         {InputActionId::MoveRight, "9000_242"},
    {InputActionId::Dodge, "19_18"},           {InputActionId::Special, "9000_53"},        {InputActionId::Interact, "9000_243"},
    {InputActionId::ActiveProp1, "9000_244"},  {InputActionId::ActiveProp2, "9000_245"},
    {InputActionId::Purchase, "9000_117"},     {InputActionId::LockCommodity, "9000_246"}, {InputActionId::RefreshCommodity, "9000_247"},
    {InputActionId::UIConfirm, "9000_248"},    {InputActionId::UICancel, "9000_249"},      {InputActionId::OpenOptionWindow, "9000_250"}, {InputActionId::PauseStatus, "9000_251"},
    {InputActionId::CardInfoHold, "9000_252"},
    {InputActionId::UITabPrev, "9000_253"},    {InputActionId::UITabNext, "9000_254"},     {InputActionId::UISubTabPrev, "9000_255"},     {InputActionId::UISubTabNext, "9000_256"}};
// clang-format on

std::string_view LookUp(const auto& table, auto key, std::string_view otherwise) {
    for (const auto& [listed, text] : table) {
        if (listed == key) return text;
    }
    return otherwise;
}

}  // namespace

InputPromptDeviceType InputPromptService::CurrentDeviceType() { return The<PromptDevice>().type; }

void InputPromptService::MarkBindingSource(InputKind kind) {
    The<PromptDevice>().isFinger = kind == InputKind::Touch;
    The<PromptDevice>().isMouse = kind == InputKind::Mouse;
    const bool isPad = kind == InputKind::Pad || kind == InputKind::UnknownPad;
    const InputPromptDeviceType type = isPad ? InputPromptDeviceType::Gamepad : InputPromptDeviceType::KeyboardMouse;
    if (std::exchange(The<PromptDevice>().type, type) != type) OnPromptDeviceTypeChanged().Raise(type);
}

bool InputPromptService::LastHandWasFinger() { return The<PromptDevice>().isFinger; }
bool InputPromptService::LastHandPointed() { return The<PromptDevice>().isFinger || The<PromptDevice>().isMouse; }

Event<InputPromptDeviceType>& InputPromptService::OnPromptDeviceTypeChanged() { return The<PromptDevice>().onChanged; }

InputPromptDescriptor InputPromptService::GetPromptDescriptor(int player, InputActionId actionId) {
    return GetPromptDescriptor(player, ResolvePromptActionId(actionId), CurrentDeviceType());
}

InputPromptDescriptor InputPromptService::GetPromptDescriptor(int player, InputActionId actionId, InputPromptDeviceType device) {
    InputPromptDescriptor prompt{actionId, device};
    const bool onPad = device == InputPromptDeviceType::Gamepad;
    if (!InputActionDefinition::Find(actionId)) return prompt;
    if (onPad && InputBindingManager::GetGamepadBinding(player, actionId) == PadControl::None) return prompt;

    const InputBindingDeviceType bindings = onPad ? InputBindingDeviceType::Gamepad : InputBindingDeviceType::Keyboard;
    prompt.rawBindingValue = InputBindingManager::GetBindingDisplayText(player, actionId, bindings);
    prompt.displayText = FormatDisplayText(prompt.rawBindingValue);
    if (onPad) prompt.iconKey.append("Gamepad_").append(prompt.rawBindingValue);
    return prompt;
}

InputActionId InputPromptService::ResolvePromptActionId(InputActionId actionId) {
    const InputActionDefinition* definition = InputActionDefinition::Find(actionId);
    return definition && definition->promptAliasActionId != InputActionId::None ? definition->promptAliasActionId : actionId;
}

std::string_view InputPromptService::FormatDisplayText(std::string_view name) { return LookUp(shortNames, name, name); }

std::string_view InputActionPresentation::GetDisplayNameKey(InputActionId actionId) { return LookUp(displayNameKeys, actionId, ""); }

std::string InputActionPresentation::GetDisplayName(InputActionId actionId) {
    const std::string_view key = GetDisplayNameKey(actionId);
    return key.empty() ? std::string(NameOfMember(actionId)) : ToLocalizeStr(key);
}

// ---- Keys inside texts

std::string ShortPromptText(int playerIndex, InputActionId action, InputPromptDeviceType device) {
    return std::string(InputPromptService::GetPromptDescriptor(playerIndex, action, device).displayText);
}

Event<>& PromptsChanged() { return The<PromptChanges>().onChanged; }

}  // namespace tallivar
