// Adds action ids to receivers whose templates only refer to buttons of the gamepad layout, so that the player can rebind them. Both
// functions can be called repeatedly.
#pragma once

namespace tallivar {

class InputReceiver;
class SceneObject;

class PlayerInteractInputRuntimeAdapter {
public:
    // Adds a button for Interact to the character's receiver. It uses the talk action, or the interact action if there is none. Receivers
    // without any of the buttons A, Y and ZR aren't changed.
    static void Ensure(SceneObject* character);
};

class InputReceiverActionMigrationAdapter {
public:
    // Assigns Dodge, Special, the two props and Interact to the buttons with the most suitable actions. Buttons that already have an id
    // keep it, and that id isn't assigned again, unless `overrideExisting` is set. Buttons for menus and Interact always get their own ids.
    static void Ensure(InputReceiver* receiver, bool overrideExisting);
};

}  // namespace tallivar
