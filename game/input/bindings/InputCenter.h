#pragma once

#include "engine/core/Math.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

class Action;
class GameInputActionSet;
class InputControl;
class Stick;

// Gives access to the players' input. `index` is the player's number: 0 is the first player, whose input all screens use. Results don't
// change during a frame.
class InputCenter {
public:
    // Return whether player `index` pressed (Down) or released (Up) an action or a button in this frame, or holds it (Pressed)
    static bool IsActionDown(int index, InputActionId actionId);
    static bool IsActionUp(int index, InputActionId actionId);
    static bool IsActionPressed(int index, InputActionId actionId);
    static bool IsButtonDown(int index, ButtonType type);
    static bool IsButtonUp(int index, ButtonType type);
    static bool IsButtonPressed(int index, ButtonType type);

    // Return where player `index` pushes a stick: x is right, y is up. Two keys together give a diagonal that is longer than 1
    static Vec2 GetJointVector(int index, JointType type);
    static Vec2 GetMoveVector(int index) { return GetJointVector(index, JointType::Left); }
    static Vec2 GetUINavigationVector(int index) { return GetJointVector(index, JointType::UI); }

    // Call these when reacting to an input of player `index`, so that the prompts show the device that was used
    static void SyncPromptFromAction(int index, InputActionId actionId);
    static void SyncPromptFromJoint(int index, JointType type);
    // Returns whether player `index` pressed an action in this frame. If so, the prompts change to the device that was used, so only call
    // this if the game then reacts.
    static bool TakeActionDown(int index, InputActionId actionId);

    // The underlying controls of player `index`, whose action set is created when it is first needed
    static GameInputActionSet& GetInputActionSet(int index);
    static const Action* GetControl(int index, InputActionId actionId);  // of player `index`; null for None and EmergencyRetreat
    static const InputControl& GetControlType(int index, ButtonType type);
    static const Stick& GetJointType(int index, JointType type);
    static void RefreshBindings(int index);
};

}  // namespace tallivar
