#pragma once

#include "engine/core/Math.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

class Action;
class GameInputActionSet;
class InputControl;
class Stick;

// Gives access to the input of all players. The index is that of the player. Screens always use 0. Results don't change during a frame.
class InputCenter {
public:
    // Return whether an action or a button was pressed in this frame (Down), was released in this frame (Up), or is held (Pressed)
    static bool IsActionDown(int index, InputActionId actionId);
    static bool IsActionUp(int index, InputActionId actionId);
    static bool IsActionPressed(int index, InputActionId actionId);
    static bool IsButtonDown(int index, ButtonType type);
    static bool IsButtonUp(int index, ButtonType type);
    static bool IsButtonPressed(int index, ButtonType type);

    // Return the direction in which a stick is pushed: x is right, y is up. Two keys together give a diagonal that is longer than 1
    static Vec2 GetJointVector(int index, JointType type);
    static Vec2 GetMoveVector(int index) { return GetJointVector(index, JointType::Left); }
    static Vec2 GetUINavigationVector(int index) { return GetJointVector(index, JointType::UI); }

    // Call these when reacting to an input, so that the prompts show the device that was used
    static void SyncPromptFromAction(int index, InputActionId actionId);
    static void SyncPromptFromJoint(int index, JointType type);
    // Returns whether an action was pressed in this frame. If so, the prompts change to the device that was used, so only call this if the
    // game then reacts.
    static bool TakeActionDown(int index, InputActionId actionId);

    // The underlying controls. A player's action set is created when it is first needed
    static GameInputActionSet& GetInputActionSet(int index);
    static const Action* GetControl(int index, InputActionId actionId);  // null for None and EmergencyRetreat
    static const InputControl& GetControlType(int index, ButtonType type);
    static const Stick& GetJointType(int index, JointType type);
    static void RefreshBindings(int index);
};

}  // namespace tallivar
