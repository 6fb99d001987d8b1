#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

enum class InputKind;

// The texts and icon for an action on a device. The texts are empty if nothing is bound to the action there.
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
    // Initially keyboard and mouse. Touch input counts as these too, even on the virtual stick.
    static InputPromptDeviceType CurrentDeviceType();
    static bool UsesGamepad() { return CurrentDeviceType() == InputPromptDeviceType::Gamepad; }
    static void MarkBindingSource(InputKind kind);
    static bool LastHandWasFinger();
    static Event<InputPromptDeviceType>& OnPromptDeviceTypeChanged();

    // For the current device. If the action has an alias, returns the prompt of that.
    static InputPromptDescriptor GetPromptDescriptor(int player, InputActionId actionId);
    // For exactly this action and device.
    static InputPromptDescriptor GetPromptDescriptor(int player, InputActionId actionId, InputPromptDeviceType device);
    // Returns the action whose prompt is shown: buying is shown as confirming.
    static InputActionId ResolvePromptActionId(InputActionId actionId);

    // Returns the short name of a key or gamepad control, which fits on the picture of a key. Any other text is returned unchanged.
    static std::string_view FormatDisplayText(std::string_view name);
};

// The names of actions for the player.
class InputActionPresentation {
public:
    // Returns the id of the text, or an empty one for actions that are never listed.
    static std::string_view GetDisplayNameKey(InputActionId actionId);
    static std::string GetDisplayName(InputActionId actionId);
};

// Returns the short name of the key for an action: "LT", "Esc".
std::string ShortPromptText(int playerIndex, InputActionId action, InputPromptDeviceType device);
// Raised when the prompts change to another device, and when a binding has changed.
Event<>& PromptsChanged();

}  // namespace tallivar
