#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/input/Action.h"
#include "game/input/bindings/InputBindingProfile.h"

namespace tallivar {

// The result of changing a binding. If the change isn't allowed at all, there is no conflict.
struct InputBindingMutationResult {
    bool Succeeded = false;
    InputActionId ConflictActionId = InputActionId::None;

    bool operator==(const InputBindingMutationResult&) const = default;
};

// Returns and changes the bindings of each player's actions, and saves them in the local settings. All functions with an action id throw
// std::invalid_argument if it has no definition.
class InputBindingManager {
public:
    static const InputActionDefinition& GetDefinition(InputActionId actionId);
    static bool IsRebindable(InputActionId actionId, InputBindingDeviceType device);

    // Return the current binding: the player's choice if it is valid, otherwise the default. UIConfirm uses the key of Interact, but never
    // a mouse button, because then every click would also confirm the control with the focus.
    static InputSource GetKeyboardMouseBinding(int player, InputActionId actionId);
    static Key GetKeyboardBinding(int player, InputActionId actionId);  // None for a mouse button
    static std::optional<Key> TryGetKeyboardKeyBinding(int player, InputActionId actionId);
    static PadControl GetGamepadBinding(int player, InputActionId actionId);

    // Returns "Space", "Mouse Right" or "Action1", or an empty text if the action has no key. Prompts use shorter names.
    static std::string_view GetBindingDisplayText(int player, InputActionId actionId, InputBindingDeviceType device);
    static std::string_view GetMouseBindingDisplayText(MouseControl button);

    // Changes apply at once and are saved. A binding is rejected if another action that can be rebound already uses it. Only Dodge and
    // Interact may share one.
    static InputBindingMutationResult TrySetKeyboardBinding(int player, InputActionId actionId, Key key);
    static InputBindingMutationResult TrySetMouseBinding(int player, InputActionId actionId, MouseControl button);
    static InputBindingMutationResult TrySetGamepadBinding(int player, InputActionId actionId, PadControl control);
    // Calls one of the three functions above for the result of a BindingListener.
    static InputBindingMutationResult TrySetBinding(int player, InputActionId actionId, InputSource source);
    static const InputBindingProfile& ResetToDefault(int player);
    static const InputBindingProfile& ResetDeviceBindingsToDefault(int player, InputBindingDeviceType device);
    // Raised with the player's index after the bindings have been applied.
    static Event<int>& OnBindingsChanged();

    // The saved profile. If it can't be read, this is logged and the defaults are used.
    static const InputBindingProfile& GetProfile(int player);
    static void SaveProfile(InputBindingProfile profile, bool refreshRuntimeBindings);
};

}  // namespace tallivar
