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
    // Assigns the ids Dodge, Special, ActiveProp1, ActiveProp2 and Interact, each to a button whose action does what the id says. Buttons
    // that already have an id keep it, and that id isn't assigned again, unless `overrideExisting` is set. Buttons of the type Interact,
    // and of the types for menus, always get the id with the name of their type.
    static void Ensure(InputReceiver* receiver, bool overrideExisting);
};

}  // namespace tallivar
