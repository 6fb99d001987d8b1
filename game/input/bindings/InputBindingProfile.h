#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

// One line of a profile.
struct InputBindingEntry {
    static void Describe(Fields<InputBindingEntry>& f);

    InputActionId actionId = InputActionId::None;
    // The name of a key or a pad's control, or "Mouse:" and the name of a button. One that means nothing is kept, and counts as the
    // default.
    std::string bindingValue;
};

// The keys and buttons that one player has chosen, as they are stored.
struct InputBindingProfile {
    static constexpr int CurrentVersion = 1;

    static void Describe(Fields<InputBindingProfile>& f);

    // Empty if the action isn't listed; writing an empty one takes it off the list.
    std::string_view GetBindingValue(InputBindingDeviceType device, InputActionId actionId) const;
    void SetBindingValue(InputBindingDeviceType device, InputActionId actionId, std::string_view value);
    void ResetToDefault(InputBindingDeviceType device);

    int version = CurrentVersion;
    int playerIndex = 0;
    std::vector<InputBindingEntry> keyboardBindings, gamepadBindings;
};

// The default of an action as a profile would hold it; empty if it has none, or if the player can't change it on that device.
std::string_view DefaultBindingValue(const InputActionDefinition& definition, InputBindingDeviceType device);

}  // namespace tallivar
