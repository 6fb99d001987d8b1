// What components on the interface can be told, and the interfaces through which they hear it. Pointers.h says when.
#pragma once

#include <limits>
#include <span>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

namespace tallivar {

class SceneObject;

enum class PointerButton { Left, Right, Middle };

// What a pointer is doing. Code may fill one in by hand; a blank one stands for no pointer at all, as with a click by gamepad.
struct PointerEvent {
    // Fingers are 0 and up.
    static constexpr int leftMouse = -1, rightMouse = -2, middleMouse = -3, noPointer = std::numeric_limits<int>::min();

    bool HasPointer() const { return pointer != noPointer; }
    bool IsFinger() const { return pointer >= 0; }

    int pointer = noPointer;
    PointerButton button = PointerButton::Left;  // also for fingers

    // Pixels from the lower left; the movement is that since the last frame.
    Vec2 position, movement, pressPosition;
    Vec2 wheel;      // for Wheel: notches, y away from the player
    Vec2 direction;  // for Move

    // What lies under it, and that object with all above it, from the inside out. The chain holds for the length of the call.
    Ref<SceneObject> entered;
    std::span<const Ref<SceneObject>> hovered;

    Ref<SceneObject> pressed, dragged;
    bool dragging = false;
    // For Up and EndDrag: the touch was cancelled or the window lost, and no click will follow.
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

// One interface for each signal: EnterHandler with OnEnter, and so on.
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
// These four are only ever sent by code.
SIGNAL_HANDLER(Submit);
SIGNAL_HANDLER(Cancel);
SIGNAL_HANDLER(Move);
SIGNAL_HANDLER(UpdateSelected);
#undef SIGNAL_HANDLER

// Gives the signal to the object's enabled handlers of that kind, in their order, as long as each is still there and enabled when its turn
// comes. Answers whether there was one. False for null.
bool Send(SceneObject* object, Signal signal, const PointerEvent& event = {});
// The nearest object at or above this one with an enabled handler of that kind, or null.
SceneObject* ReceiverOf(SceneObject* object, Signal signal);
// Sends to that receiver, and answers it.
Ref<SceneObject> SendUpwards(SceneObject* object, Signal signal, const PointerEvent& event = {});

}  // namespace tallivar
