#pragma once

#include "engine/core/Math.h"

namespace tallivar {

class Selectable;

// Passes confirm, cancel and directions to the focused element. If a component of the element handles them itself (see FocusRoles.h), it is
// called. Otherwise the result depends on the element's exact class.
//
//                  confirm               cancel             direction
//     button       is clicked                               moves the focus
//     toggle       flips                                    moves the focus
//     slider, bar  adjusting on or off   ends adjusting     a step while adjusting
//     drop-down    opens                                    moves the focus
//     text field   begins to edit                           moves the focus
class SelectInputManager {
public:
    // Pass confirm (1) and cancel (2) to the focused element. If there is no focus, confirm and directions only give it to an element. If
    // the element doesn't handle cancel, the button marked for cancel is clicked
    static void InputAction1();
    static void InputAction2();
    // Passes a direction to the focused element. Returns true if the focus has moved, and false at the edge of a page or when a value was
    // changed.
    static bool InputMove(Vec2 move);
    // Whether the focused element needs the direction in every frame.
    static bool FollowsHeldDirection();

    // Pass confirm (1), cancel (2) or a direction to a given element, even if it is hidden or covered. Whatever a key or gamepad presses is
    // pressed here, so that a confirm never reaches a button that the player can't have seen yet (see FirstLook.h)
    static void BaseAction1(Selectable& element);
    static bool BaseAction2(Selectable& element);
    static bool BaseMove(Vec2 move, Selectable& element);
    // Presses a button for which the cancel action stands. Whoever taps that on and on wants to get out: the press only waits until the
    // button can have been seen, and no pause begins.
    static void PressByCancel(Selectable& element);
    // Whether the player can have seen the element that his confirm is about to press. If not, the confirm is refused.
    static bool AllowsConfirm(const Selectable& element);
    // Moves the focus away from an element as from a button. For components that handle only some directions themselves.
    static bool ButtonMove(Vec2 move, const Selectable& element);

    // The button that the cancel action would click, or null.
    static Selectable* CancelTarget();

private:
    static void Use(Selectable& element);
};

}  // namespace tallivar
