/*
 * Reads, changes and describes a player's bindings, which are stored as text in one list for the
 * keyboard and one for the gamepad. The getter and the setter search the list of the device for
 * the action. Resetting a device empties its list and fills it again through the same setter, so
 * actions without a default that the player can change leave no entry.
 */
#include "game/input/bindings/InputBindingProfile.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"

namespace tallivar {
namespace {

// Takes the profile as `auto&`, so a const profile gives a const list and the getter can share
// this choice with the functions that change the list.
auto& ListOf(auto& profile, InputBindingDeviceType device) {
    return device == InputBindingDeviceType::Keyboard ? profile.keyboardBindings : profile.gamepadBindings;
}

// Returns the default binding of an action as it is stored in a profile. Empty if there is none, or if the player can't change it on this
// device.
std::string_view DefaultBindingValue(const InputActionDefinition& definition, InputBindingDeviceType device) {
    if (device == InputBindingDeviceType::Keyboard) {
        return definition.KeyboardRebindable() ? NameOfMember(definition.defaultKeyboardBinding) : "";
    }
    return definition.GamepadRebindable() ? NameOfMember(definition.defaultGamepadBinding) : "";
}

}  // namespace

std::string_view InputBindingProfile::GetBindingValue(InputBindingDeviceType device, InputActionId actionId) const {
    const std::vector<InputBindingEntry>& list = ListOf(*this, device);
    const auto entry = std::ranges::find(list, actionId, &InputBindingEntry::actionId);
    // The view points into the entry, so it must not be used after the list has changed.
    return entry == list.end() ? std::string_view() : entry->bindingValue;
}

void InputBindingProfile::SetBindingValue(InputBindingDeviceType device, InputActionId actionId, std::string_view value) {
    std::vector<InputBindingEntry>& list = ListOf(*this, device);
    const auto entry = std::ranges::find(list, actionId, &InputBindingEntry::actionId);
    if (entry == list.end()) {
        // Empty text is never added, so a missing entry stays missing.
        if (!value.empty()) list.push_back({actionId, std::string(value)});
    } else if (value.empty()) {
        list.erase(entry);
    } else {
        entry->bindingValue = value;
    }
}

void InputBindingProfile::ResetToDefault(InputBindingDeviceType device) {
    // Clearing first also drops duplicates and entries of actions that All() doesn't contain,
    // which the loop alone would leave.
    ListOf(*this, device).clear();
    for (const InputActionDefinition& definition : InputActionDefinition::All()) {
        SetBindingValue(device, definition.actionId, DefaultBindingValue(definition, device));
    }
}

void InputBindingEntry::Describe(Fields<InputBindingEntry>& f) {
    f("actionId", &InputBindingEntry::actionId);
    f("bindingValue", &InputBindingEntry::bindingValue);
}

void InputBindingProfile::Describe(Fields<InputBindingProfile>& f) {
    f("version", &InputBindingProfile::version);
    f("playerIndex", &InputBindingProfile::playerIndex);
    f("keyboardBindings", &InputBindingProfile::keyboardBindings);
    f("gamepadBindings", &InputBindingProfile::gamepadBindings);
}

}  // namespace tallivar
