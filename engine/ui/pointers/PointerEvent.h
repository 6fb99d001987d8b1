// Pointer and focus signals, and the interfaces through which components receive them. Pointers.h describes when they are sent.
#pragma once

#include <limits>
#include <span>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class SceneObject;

enum class PointerButton { Left, Right, Middle };

// The state of a pointer. Code can also create one; an empty event stands for no pointer, as with a click by gamepad.
struct PointerEvent {
    // The ids of the mouse buttons. Fingers have ids from 0.
    static constexpr int leftMouse = -1, rightMouse = -2, middleMouse = -3, noPointer = std::numeric_limits<int>::min();

    bool HasPointer() const { return pointer != noPointer; }
    bool IsFinger() const { return pointer >= 0; }

    int pointer = noPointer;
    PointerButton button = PointerButton::Left;  // also set for fingers

    // Positions in pixels from the lower left: now, the change since the last frame, and where the press began.
    Vec2 position, movement, pressPosition;
    Vec2 wheel;      // for the signal Wheel: the movement in notches; y is positive away from the player
    Vec2 direction;  // for the signal Move: the direction that was pressed on keys or a gamepad

    // The object under the pointer, then the list of that object and all its parents. The list is only valid during the call.
    Ref<SceneObject> entered;
    std::span<const Ref<SceneObject>> hovered;

    Ref<SceneObject> pressed, dragged;
    bool dragging = false;
    // For Up and EndDrag: the touch was cancelled or the window lost the focus, so no click follows.
    bool cancelled = false;
};

enum class Signal {
    Enter,
    Exit,
    Down,
    Up,
    Click,
    AboutToDrag,
    BeginDrag,
    Drag,
    EndDrag,
    Drop,
    Wheel,
    Select,
    Deselect,
    Submit,
    Cancel,
    Move,
    UpdateSelected
};

// Defines an interface for each signal, for example EnterHandler with the function OnEnter.
#define SIGNAL_HANDLER(Name)                                  \
    class Name##Handler {                                     \
    public:                                                   \
        virtual void On##Name(const PointerEvent& event) = 0; \
                                                              \
    protected:                                                \
        ~Name##Handler() = default;                           \
    }
SIGNAL_HANDLER(Enter);
SIGNAL_HANDLER(Exit);
SIGNAL_HANDLER(Down);
SIGNAL_HANDLER(Up);
SIGNAL_HANDLER(Click);
SIGNAL_HANDLER(AboutToDrag);
SIGNAL_HANDLER(BeginDrag);
SIGNAL_HANDLER(Drag);
SIGNAL_HANDLER(EndDrag);
SIGNAL_HANDLER(Drop);
SIGNAL_HANDLER(Wheel);
SIGNAL_HANDLER(Select);
SIGNAL_HANDLER(Deselect);
// The following four signals never come from the pointer. Other code may send them, for example for keys and gamepads.
SIGNAL_HANDLER(Submit);
SIGNAL_HANDLER(Cancel);
SIGNAL_HANDLER(Move);
SIGNAL_HANDLER(UpdateSelected);
#undef SIGNAL_HANDLER

// Sends a signal to the components of an object that handle it, in their order. Those that are removed or disabled meanwhile are skipped.
// Returns whether there was such a component. Returns false for a null object.
bool Send(SceneObject* object, Signal signal, const PointerEvent& event = {});
// The nearest object with an enabled component that handles this signal: the object itself or one of its parents. Null if there is none.
SceneObject* ReceiverOf(SceneObject* object, Signal signal);
// Sends the signal to the object that ReceiverOf finds, and returns that object.
Ref<SceneObject> SendUpwards(SceneObject* object, Signal signal, const PointerEvent& event = {});

}  // namespace tallivar
