#pragma once

#include "engine/core/Math.h"
#include "game/input/bindings/InputActionDefinition.h"

namespace tallivar {

class Action;
class GameInputActionSet;
class InputControl;
class Stick;

// Where the whole game asks what a player wants. The index is the player's; screens always ask for 0. Answers stay fixed for the frame.
class InputCenter {
public:
    // Went down in this frame, came up in this frame, is held
    static bool IsActionDown(int index, InputActionId actionId);
    static bool IsActionUp(int index, InputActionId actionId);
    static bool IsActionPressed(int index, InputActionId actionId);
    static bool IsButtonDown(int index, ButtonType type);
    static bool IsButtonUp(int index, ButtonType type);
    static bool IsButtonPressed(int index, ButtonType type);

    // x to the right, y up. Two keys give a corner, longer than 1
    static Vec2 GetJointVector(int index, JointType type);
    static Vec2 GetMoveVector(int index) { return GetJointVector(index, JointType::Left); }
    static Vec2 GetUINavigationVector(int index) { return GetJointVector(index, JointType::UI); }

    // Call this when acting on an input: the prompts then show the device that it came from
    static void SyncPromptFromAction(int index, InputActionId actionId);
    static void SyncPromptFromJoint(int index, JointType type);
    // IsActionDown, for code that acts on it at once: if so, it also syncs the prompts.
    static bool TakeActionDown(int index, InputActionId actionId);

    // What stands behind the answers. A player's set is made when he is first asked for
    static GameInputActionSet& GetInputActionSet(int index);
    static const Action* GetControl(int index, InputActionId actionId);  // null for None and EmergencyRetreat
    static const InputControl& GetControlType(int index, ButtonType type);
    static const Stick& GetJointType(int index, JointType type);
    static void RefreshBindings(int index);
};

}  // namespace tallivar
