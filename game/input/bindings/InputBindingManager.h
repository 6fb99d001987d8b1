#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/input/Action.h"
#include "game/input/bindings/InputBindingProfile.h"

namespace tallivar {

// The result of changing a binding. If another action already uses the key, `ConflictActionId` is that action. If the change isn't allowed
// at all, it is None.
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
    // a mouse button, because then every click would also confirm the control with the focus. Purchase uses the key of UIConfirm, unless
    // another one is bound to it.
    static InputSource GetKeyboardMouseBinding(int player, InputActionId actionId);
    static Key GetKeyboardBinding(int player, InputActionId actionId);  // None if it is a mouse button
    static std::optional<Key> TryGetKeyboardKeyBinding(int player, InputActionId actionId);
    static PadControl GetGamepadBinding(int player, InputActionId actionId);
    // False for Interact and the D-pad, which chooses among the places on the square, and so would never use what the hero stands at.
    static bool CanHave(InputActionId actionId, PadControl control);

    // Returns the name of the key or button for an action: "Space", "Mouse Right" or "Action1". A key with a letter is named after it, as
    // it is on the player's keyboard. Empty if the action has none. Prompts use shorter names.
    static std::string_view GetBindingDisplayText(int player, InputActionId actionId, InputBindingDeviceType device);
    static std::string_view GetMouseBindingDisplayText(MouseControl button);

    // Change the binding of an action, at once and also in the saved profile. The change is rejected if another action that the player can
    // rebind already uses the key. Dodge and Interact may share one, and so may the shop's actions and those of the fight.
    static InputBindingMutationResult TrySetKeyboardBinding(int player, InputActionId actionId, Key key);
    static InputBindingMutationResult TrySetMouseBinding(int player, InputActionId actionId, MouseControl button);
    static InputBindingMutationResult TrySetGamepadBinding(int player, InputActionId actionId, PadControl control);
    // Binds an action to the key or button that the player has pressed, as reported by a `BindingListener`.
    static InputBindingMutationResult TrySetBinding(int player, InputActionId actionId, InputSource source);
    static const InputBindingProfile& ResetToDefault(int player);
    static const InputBindingProfile& ResetDeviceBindingsToDefault(int player, InputBindingDeviceType device);
    // Raised after a player's bindings have changed. The argument is the player's index.
    static Event<int>& OnBindingsChanged();

    // Return and save the bindings that a player has chosen. If they can't be read, this is logged and the defaults are used.
    static const InputBindingProfile& GetProfile(int player);
    static void SaveProfile(InputBindingProfile profile, bool refreshRuntimeBindings);
};

}  // namespace tallivar
