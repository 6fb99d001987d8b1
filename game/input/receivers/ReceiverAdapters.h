// Templates may lay out a hero's buttons by their places on the pad alone. These two bring such a receiver to the actions that the player
// can rebind. Both may be called any number of times.
#pragma once

namespace tallivar {

class InputReceiver;
class SceneObject;

class PlayerInteractInputRuntimeAdapter {
public:
    // Gives the character's receiver a button for Interact that presses its talk action, or else its interact action. It leaves a receiver
    // alone that has none of the buttons A, Y and ZR.
    static void Ensure(SceneObject* character);
};

class InputReceiverActionMigrationAdapter {
public:
    // Gives Dodge, Special, the two props and Interact each to the button whose action suits it best. Buttons that have an id keep it, and
    // no other receiver gets that one, unless "overrideExisting" says otherwise; those of the menus and Interact always get their own.
    static void Ensure(InputReceiver* receiver, bool overrideExisting);
};

}  // namespace tallivar
