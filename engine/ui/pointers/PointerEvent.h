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
    // Fingers have ids from 0.
    static constexpr int leftMouse = -1, rightMouse = -2, middleMouse = -3, noPointer = std::numeric_limits<int>::min();

    bool HasPointer() const { return pointer != noPointer; }
    bool IsFinger() const { return pointer >= 0; }

    int pointer = noPointer;
    PointerButton button = PointerButton::Left;  // also set for fingers

    // In pixels from the lower left. The movement is that since the last frame.
    Vec2 position, movement, pressPosition;
    Vec2 wheel;      // for Wheel, in notches; y is positive away from the player
    Vec2 direction;  // for Move

    // The object under the pointer, followed by the chain of that object and all its parents. The chain is valid during the call.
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
// The following four are only sent by code.
SIGNAL_HANDLER(Submit);
SIGNAL_HANDLER(Cancel);
SIGNAL_HANDLER(Move);
SIGNAL_HANDLER(UpdateSelected);
#undef SIGNAL_HANDLER

// Sends the signal to the object's enabled handlers of that kind, in their order, skipping those that were removed or disabled meanwhile.
// Returns whether there was one. False for null.
bool Send(SceneObject* object, Signal signal, const PointerEvent& event = {});
// The nearest object with an enabled handler of that kind: this one or a parent. Null if there is none.
SceneObject* ReceiverOf(SceneObject* object, Signal signal);
// Sends the signal to that receiver and returns it.
Ref<SceneObject> SendUpwards(SceneObject* object, Signal signal, const PointerEvent& event = {});

}  // namespace tallivar
