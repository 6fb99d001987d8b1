#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// Hands confirm, cancel and directions to the element with the focus: to its role if it has one, else as its exact class asks for.
//
//                  confirm               cancel             direction
//     button       is clicked                               moves the focus
//     toggle       flips                                    moves the focus
//     slider, bar  adjusting on or off   ends adjusting     a step while adjusting
//     drop-down    opens                                    moves the focus
//     text field   begins to edit                           moves the focus
class SelectInputManager {
public:
    // Confirm and a direction are spent on finding an element if the focus has none. A cancel that the element doesn't want presses the
    // button that is marked for it.
    static void InputAction1();
    static void InputAction2();
    // True if the focus went somewhere; false at the edge of a page and for a step of a value.
    static bool InputMove(Vec2 move);
    // Whether the element wants the direction in every frame.
    static bool FollowsHeldDirection();

    // The same for any element, without asking whether it can be reached
    static void BaseAction1(Selectable& element);
    static bool BaseAction2(Selectable& element);
    static bool BaseMove(Vec2 move, Selectable& element);
    // What a direction does on a button, for roles that mostly want the same.
    static bool ButtonMove(Vec2 move, const Selectable& element);

    // The button that a cancel would press, or null.
    static Selectable* CancelTarget();
};

}  // namespace tallivar
