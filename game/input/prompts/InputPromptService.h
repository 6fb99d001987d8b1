#pragma once

#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "game/config/enums/InputActionId.h"

namespace tallivar {

enum class InputKind;

// What a prompt says about one action on one device. The texts are empty for an action that nothing is bound to there.
struct InputPromptDescriptor {
    InputActionId actionId = InputActionId::None;
    InputPromptDeviceType deviceType = InputPromptDeviceType::KeyboardMouse;
    std::string_view rawBindingValue;  // "Escape", "Mouse Right", "Action1"
    std::string_view displayText;      // "Esc", "Mouse Right", "A"
    std::string iconKey;               // "Gamepad_Action1"; for gamepads only
};

// Knows which kind of device the player used last, so that every hint names a key that he has in his hands.
class InputPromptService {
public:
    // Keyboard and mouse to begin with. Fingers point, like the mouse, also when they hold the stick on the screen.
    static InputPromptDeviceType CurrentDeviceType();
    static bool UsesGamepad() { return CurrentDeviceType() == InputPromptDeviceType::Gamepad; }
    static void MarkBindingSource(InputKind kind);
    static bool LastHandWasFinger();
    static Event<InputPromptDeviceType>& OnPromptDeviceTypeChanged();

    // For the current device, and for the action's alias if it has one.
    static InputPromptDescriptor GetPromptDescriptor(int player, InputActionId actionId);
    // For exactly this action and device.
    static InputPromptDescriptor GetPromptDescriptor(int player, InputActionId actionId, InputPromptDeviceType device);
    // Buying is shown as confirming.
    static InputActionId ResolvePromptActionId(InputActionId actionId);

    // The short name of a key or a pad's control, as it fits on a cap. Any other text comes back as it is.
    static std::string_view FormatDisplayText(std::string_view name);
};

// What the player calls an action.
class InputActionPresentation {
public:
    // The id of the text; empty for actions that are never listed.
    static std::string_view GetDisplayNameKey(InputActionId actionId);
    static std::string GetDisplayName(InputActionId actionId);
};

// The short name of the key for an action: "LT", "Esc".
std::string ShortPromptText(int playerIndex, InputActionId action, InputPromptDeviceType device);
// Raised when the prompts show another device, and when a binding has changed.
Event<>& PromptsChanged();

}  // namespace tallivar
