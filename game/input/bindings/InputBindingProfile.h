#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// An action and the key or button that is bound to it in a player's profile.
struct InputBindingEntry {
    static void Describe(Fields<InputBindingEntry>& f);

    InputActionId actionId = InputActionId::None;
    // The name of a key or gamepad control, or "Mouse:" and the name of a button. An invalid name is kept, but the default is used.
    std::string bindingValue;
};

// The keys and buttons that a player has chosen, as saved in the settings.
struct InputBindingProfile {
    static constexpr int CurrentVersion = 1;

    static void Describe(Fields<InputBindingProfile>& f);

    // Get and set the binding of an action as text. It is empty if the profile contains none. Setting an empty text removes the binding
    // from the profile.
    std::string_view GetBindingValue(InputBindingDeviceType device, InputActionId actionId) const;
    void SetBindingValue(InputBindingDeviceType device, InputActionId actionId, std::string_view value);
    void ResetToDefault(InputBindingDeviceType device);

    int version = CurrentVersion;
    int playerIndex = 0;
    std::vector<InputBindingEntry> keyboardBindings, gamepadBindings;
};

}  // namespace tallivar
