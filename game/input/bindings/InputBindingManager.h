#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/input/Action.h"
#include "game/input/bindings/InputBindingProfile.h"

namespace tallivar {

// How a change of a binding went. One that is simply not allowed names no conflict.
struct InputBindingMutationResult {
    bool Succeeded = false;
    InputActionId ConflictActionId = InputActionId::None;

    bool operator==(const InputBindingMutationResult&) const = default;
};

// Knows what each player's actions are bound to, lets him change that, and keeps it in the local settings.
// Whatever takes an action throws std::invalid_argument for one without a definition.
class InputBindingManager {
public:
    static const InputActionDefinition& GetDefinition(InputActionId actionId);
    static bool IsRebindable(InputActionId actionId, InputBindingDeviceType device);

    // What counts now: the player's choice if it means anything, else the default. Confirming follows the key of Interact, but not onto
    // the mouse, where every click would also confirm whatever has the focus.
    static InputSource GetKeyboardMouseBinding(int player, InputActionId actionId);
    static Key GetKeyboardBinding(int player, InputActionId actionId);  // None for a mouse button
    static std::optional<Key> TryGetKeyboardKeyBinding(int player, InputActionId actionId);
    static PadControl GetGamepadBinding(int player, InputActionId actionId);

    // "Space", "Mouse Right", "Action1"; empty for an action without a key. Prompts shorten these.
    static std::string_view GetBindingDisplayText(int player, InputActionId actionId, InputBindingDeviceType device);
    static std::string_view GetMouseBindingDisplayText(MouseControl button);

    // Changes count at once and are stored. What another action that can be rebound holds is refused; only Dodge and Interact may share.
    static InputBindingMutationResult TrySetKeyboardBinding(int player, InputActionId actionId, Key key);
    static InputBindingMutationResult TrySetMouseBinding(int player, InputActionId actionId, MouseControl button);
    static InputBindingMutationResult TrySetGamepadBinding(int player, InputActionId actionId, PadControl control);
    // Whichever of the three fits what a BindingListener has found.
    static InputBindingMutationResult TrySetBinding(int player, InputActionId actionId, InputSource source);
    static const InputBindingProfile& ResetToDefault(int player);
    static const InputBindingProfile& ResetDeviceBindingsToDefault(int player, InputBindingDeviceType device);
    // With the player's index, after his actions were bound anew.
    static Event<int>& OnBindingsChanged();

    // The stored form. A profile that can't be read is logged and replaced by the defaults.
    static const InputBindingProfile& GetProfile(int player);
    static void SaveProfile(InputBindingProfile profile, bool refreshRuntimeBindings);
};

}  // namespace tallivar
