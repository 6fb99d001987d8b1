#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

enum class InputKind;
enum class PadControl;

// How the key or button for an action is shown to the player on one device. The texts are empty if nothing is bound to the action there.
struct InputPromptDescriptor {
    InputActionId actionId = InputActionId::None;
    InputPromptDeviceType deviceType = InputPromptDeviceType::KeyboardMouse;
    std::string_view rawBindingValue;  // "Escape", "Mouse Right", "Action1"
    std::string_view displayText;      // "Esc", "Mouse Right", "A"
    std::string iconKey;               // "Gamepad_Action1"; only for gamepads
};

// Remembers which kind of device was used last, so that prompts show the keys of that device.
class InputPromptService {
public:
    // Returns the kind of device that was used last. At first this is keyboard and mouse. Touch input counts as these too, even on the
    // virtual stick.
    static InputPromptDeviceType CurrentDeviceType();
    static bool UsesGamepad() { return CurrentDeviceType() == InputPromptDeviceType::Gamepad; }
    static void MarkBindingSource(InputKind kind);
    static bool LastHandWasFinger();
    // Whether the last press was made by mouse or finger, and not by key or gamepad. Players who point don't need to see the focus.
    static bool LastHandPointed();
    static Event<InputPromptDeviceType>& OnPromptDeviceTypeChanged();

    // Returns how an action is shown on the device that was used last. Some actions are shown with the key of another one: see
    // `ResolvePromptActionId`.
    static InputPromptDescriptor GetPromptDescriptor(int player, InputActionId actionId);
    // Returns how an action is shown on the given device, always with its own key and never with that of another action.
    static InputPromptDescriptor GetPromptDescriptor(int player, InputActionId actionId, InputPromptDeviceType device);
    // Returns the action whose key is shown instead of this one's, or the action itself. For instance, buying is shown as confirming.
    static InputActionId ResolvePromptActionId(InputActionId actionId);

    // Returns the short name of a key or gamepad control, which fits on the picture of a key. Any other text is returned unchanged.
    static std::string_view FormatDisplayText(std::string_view name);
    // Returns the name of a gamepad button that bears no letter, or not the usual one: its number or its place. Otherwise empty.
    static std::string NameWithoutLetter(PadControl control);
};

// The names of actions for the player.
class InputActionPresentation {
public:
    // Returns the id of the text with the action's name. Empty for actions that are never listed.
    static std::string_view GetDisplayNameKey(InputActionId actionId);
    static std::string GetDisplayName(InputActionId actionId);
};

// Returns the short name of the key for an action: "LT", "Esc".
std::string ShortPromptText(int playerIndex, InputActionId action, InputPromptDeviceType device);
// Raised when the prompts change to another device, and when a binding or the keyboard layout has changed.
Event<>& PromptsChanged();

}  // namespace tallivar
