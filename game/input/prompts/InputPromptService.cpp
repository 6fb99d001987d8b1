/*
 * Works out what the prompt for an action shows: the name of its key or control, a shorter text
 * and the key of an icon. The device used last is shared by all players; MarkBindingSource stores
 * it and raises an event if prompts may have to change. Descriptors get the binding from
 * InputBindingManager and shorten its name with a table. PromptChanges joins the events for the
 * device, the bindings and the keyboard layout into one.
 */
#include "game/input/prompts/InputPromptService.h"

#include <utility>

#include "engine/core/The.h"
#include "engine/input/Devices.h"
#include "engine/input/KeyboardLayout.h"
#include "engine/input/SdlPads.h"
#include "engine/input/TouchScreen.h"
#include "game/common/text/I18n.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/input/bindings/InputBindingManager.h"

namespace tallivar {
namespace {

struct PromptDevice {
    // `padKind` keeps its value while another device is used, so the gamepad's signs are still
    // known then.
    InputKind kind = InputKind::None, padKind = InputKind::Pad;  // used last, and of the gamepad that was used last
    Event<InputPromptDeviceType> onChanged;
};

// Everything but the three gamepad kinds counts as keyboard and mouse, including Touch and None.
InputPromptDeviceType TypeOf(InputKind kind) {
    const bool isPad = kind == InputKind::Pad || kind == InputKind::SwappedPad || kind == InputKind::UnknownPad;
    return isPad ? InputPromptDeviceType::Gamepad : InputPromptDeviceType::KeyboardMouse;
}

// Combines the events that can change a prompt.
struct PromptChanges : Object {
    // The layout matters because keys with a letter are named after the player's keyboard, so a
    // text can change while the binding stays the same.
    PromptChanges() {
        InputPromptService::OnPromptDeviceTypeChanged().Add(this, &PromptChanges::Tell);
        InputBindingManager::OnBindingsChanged().Add(this, &PromptChanges::Tell);
        The<KeyboardLayout>().onChanged.Add(this, &PromptChanges::Tell);
    }
    // Drops the arguments of the device and binding events, so listeners must ask for their
    // prompts again.
    void Tell() { onChanged.Raise(); }

    Event<> onChanged;
};

// clang-format off
constexpr std::pair<std::string_view, std::string_view> shortNames[] = {
    {"LeftShift", "Left Shift"},  {"RightShift", "Right Shift"},  {"LeftAlt", "Left Alt"},     {"RightAlt", "Right Alt"},     {"AltGr", "Alt Gr"},
    {"LeftControl", "Left Ctrl"}, {"RightControl", "Right Ctrl"}, {"LeftCommand", "Left Cmd"}, {"RightCommand", "Right Cmd"},
    {"Escape", "Esc"},            {"Return", "Enter"},            {"PageUp", "Page Up"},       {"PageDown", "Page Down"},
    {"CapsLock", "Caps Lock"},    {"Numlock", "Num Lock"},
    {"UpArrow", "↑"}, {"DownArrow", "↓"}, {"LeftArrow", "←"}, {"RightArrow", "→"},
    {"Pad0", "Keypad 0"}, {"Pad1", "Keypad 1"}, {"Pad2", "Keypad 2"}, {"Pad3", "Keypad 3"}, {"Pad4", "Keypad 4"},
    {"Pad5", "Keypad 5"}, {"Pad6", "Keypad 6"}, {"Pad7", "Keypad 7"}, {"Pad8", "Keypad 8"}, {"Pad9", "Keypad 9"},
    {"PadDivide", "Keypad /"}, {"PadMultiply", "Keypad *"}, {"PadMinus", "Keypad -"}, {"PadPlus", "Keypad +"},
    {"PadPeriod", "Keypad ."}, {"PadEquals", "Keypad ="},   {"PadEnter", "Keypad Enter"},
    {"Action1", "A"},             {"Action2", "B"},               {"Action3", "X"},            {"Action4", "Y"},
    {"LeftBumper", "LB"},         {"RightBumper", "RB"},          {"LeftTrigger", "LT"},       {"RightTrigger", "RT"},
    {"DPadUp", "DPad Up"},        {"DPadDown", "DPad Down"},      {"DPadLeft", "DPad Left"},   {"DPadRight", "DPad Right"},
    {"LeftStickButton", "L3"},    {"RightStickButton", "R3"}};

// For an action that isn't listed, GetDisplayNameKey returns an empty text and GetDisplayName uses
// the name of the enum member.
constexpr std::pair<InputActionId, std::string_view> displayNameKeys[] = {
    {InputActionId::MoveUp, "9000_157"},       {InputActionId::MoveDown, "9000_240"},      {InputActionId::MoveLeft, "9000_241"},         {InputActionId::MoveRight, "9000_242"},
    {InputActionId::Dodge, "19_18"},           {InputActionId::Special, "9000_53"},        {InputActionId::Interact, "9000_243"},
    {InputActionId::ActiveProp1, "9000_244"},  {InputActionId::ActiveProp2, "9000_245"},
    {InputActionId::Purchase, "9000_117"},     {InputActionId::LockCommodity, "9000_246"}, {InputActionId::RefreshCommodity, "9000_247"},
    {InputActionId::UIConfirm, "9000_248"},    {InputActionId::UICancel, "9000_249"},      {InputActionId::OpenOptionWindow, "9000_250"}, {InputActionId::PauseStatus, "9000_251"},
    {InputActionId::CardInfoHold, "9000_252"},
    {InputActionId::UITabPrev, "9000_253"},    {InputActionId::UITabNext, "9000_254"},     {InputActionId::UISubTabPrev, "9000_255"},     {InputActionId::UISubTabNext, "9000_256"}};
// clang-format on

constexpr std::string_view numberedButtonKey = "9000_501";
constexpr std::pair<PadControl, std::string_view> placeKeys[] = {{PadControl::Action1, "9000_502"},
                                                                 {PadControl::Action2, "9000_503"},
                                                                 {PadControl::Action3, "9000_504"},
                                                                 {PadControl::Action4, "9000_505"}};

// Returns the text of the first entry that matches, or `otherwise`.
std::string_view LookUp(const auto& table, auto key, std::string_view otherwise) {
    for (const auto& [listed, text] : table) {
        if (listed == key) return text;
    }
    return otherwise;
}

}  // namespace

InputPromptDeviceType InputPromptService::CurrentDeviceType() { return TypeOf(The<PromptDevice>().kind); }

void InputPromptService::MarkBindingSource(InputKind kind) {
    // Stored before the event is raised, so listeners that ask for the current device already get
    // the new one.
    const InputKind before = std::exchange(The<PromptDevice>().kind, kind);
    const InputPromptDeviceType type = TypeOf(kind);
    // Another make of gamepad may have other signs on its buttons.
    const bool isOtherPad = type == InputPromptDeviceType::Gamepad && std::exchange(The<PromptDevice>().padKind, kind) != kind;
    // Mouse to Touch raises nothing, as both have the same type, but Pad to SwappedPad does.
    // `isOtherPad` is worked out beforehand because `||` would skip the exchange whenever the type
    // changes, and `padKind` would keep the former gamepad.
    if (type != TypeOf(before) || isOtherPad) OnPromptDeviceTypeChanged().Raise(type);
}

bool InputPromptService::LastHandWasFinger() {
    const InputKind kind = The<PromptDevice>().kind;
    // Before the first press, a touch screen without a mouse counts as a finger.
    const bool expectsFingers = The<TouchScreen>().isPresent && !The<Devices>().HasMouse();
    // Once another kind than None is stored, it alone decides, and the touch screen no longer
    // matters.
    return kind == InputKind::Touch || (kind == InputKind::None && expectsFingers);
}

// Can be true before any input, because LastHandWasFinger can.
bool InputPromptService::LastHandPointed() { return LastHandWasFinger() || The<PromptDevice>().kind == InputKind::Mouse; }

Event<InputPromptDeviceType>& InputPromptService::OnPromptDeviceTypeChanged() { return The<PromptDevice>().onChanged; }

InputPromptDescriptor InputPromptService::GetPromptDescriptor(int player, InputActionId actionId) {
    // Only this overload follows the alias. The one with a device describes exactly the action it
    // is given.
    return GetPromptDescriptor(player, ResolvePromptActionId(actionId), CurrentDeviceType());
}

InputPromptDescriptor InputPromptService::GetPromptDescriptor(int player, InputActionId actionId, InputPromptDeviceType device) {
    InputPromptDescriptor prompt{actionId, device};
    const bool onPad = device == InputPromptDeviceType::Gamepad;
    // InputBindingManager throws for an action without a definition, so such a prompt is returned
    // with only its action and device set.
    if (!InputActionDefinition::Find(actionId)) return prompt;
    // Stops here so that None isn't turned into a name and an icon.
    if (onPad && InputBindingManager::GetGamepadBinding(player, actionId) == PadControl::None) return prompt;

    prompt.rawBindingValue = onPad ? NameOfMember(ShownPadControl(player, actionId))
                                   : InputBindingManager::GetBindingDisplayText(player, actionId, InputBindingDeviceType::Keyboard);
    // LeftBumper becomes "LB", while "Space" has no short form and stays as it is.
    prompt.displayText = FormatDisplayText(prompt.rawBindingValue);
    // Built from the raw name, not the short one: Action1 is shown as "A" but its icon key is
    // "Gamepad_Action1".
    if (onPad) prompt.iconKey.append("Gamepad_").append(prompt.rawBindingValue);
    return prompt;
}

// Follows a single step, so an alias of the alias isn't resolved. An action without a definition
// is returned unchanged.
InputActionId InputPromptService::ResolvePromptActionId(InputActionId actionId) {
    const InputActionDefinition* definition = InputActionDefinition::Find(actionId);
    return definition && definition->promptAliasActionId != InputActionId::None ? definition->promptAliasActionId : actionId;
}

// A name without a short form is returned as the same view, so it is valid only as long as the
// text that was passed.
std::string_view InputPromptService::FormatDisplayText(std::string_view name) { return LookUp(shortNames, name, name); }

std::string InputPromptService::NameWithoutLetter(PadControl control) {
    // Relies on Button0 to Button19 following each other in the enum. The numbers shown start at
    // 1, so Button0 gives 1 and Button19 gives 20.
    if (control >= PadControl::Button0 && control <= PadControl::Button19) {
        return ToLocalizeStr(numberedButtonKey, static_cast<int>(control) - static_cast<int>(PadControl::Button0) + 1);
    }
    // Only the four action buttons of a SwappedPad have such a text. For other controls and
    // gamepads the result is empty, apart from the numbered buttons above.
    const std::string_view place = The<PromptDevice>().padKind == InputKind::SwappedPad ? LookUp(placeKeys, control, "") : "";
    return place.empty() ? "" : ToLocalizeStr(place);
}

// Returns the control to show, which can differ from the one that is bound: for an UnknownPad, it
// is whatever NumberedButton gives for it. The definition is checked first because
// GetGamepadBinding throws without one.
PadControl ShownPadControl(int playerIndex, InputActionId actionId) {
    if (!InputActionDefinition::Find(actionId)) return PadControl::None;
    const PadControl control = InputBindingManager::GetGamepadBinding(playerIndex, actionId);
    return The<PromptDevice>().padKind == InputKind::UnknownPad ? SdlPads::NumberedButton(control) : control;
}

std::string_view InputActionPresentation::GetDisplayNameKey(InputActionId actionId) { return LookUp(displayNameKeys, actionId, ""); }

std::string InputActionPresentation::GetDisplayName(InputActionId actionId) {
    const std::string_view key = GetDisplayNameKey(actionId);
    return key.empty() ? std::string(NameOfMember(actionId)) : ToLocalizeStr(key);
}

// ---- Keys inside texts

std::string ShortPromptText(int playerIndex, InputActionId action, InputPromptDeviceType device) {
    // Doesn't follow the prompt alias, so a caller who wants that must call ResolvePromptActionId
    // first.
    return std::string(InputPromptService::GetPromptDescriptor(playerIndex, action, device).displayText);
}

Event<>& PromptsChanged() { return The<PromptChanges>().onChanged; }

}  // namespace tallivar
