#pragma once

#include <vector>

#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

// An interface for a component that handles Select and needs to know whether the pointer caused it.
class SelectedByPress {
public:
    virtual bool IsUsable() const = 0;

protected:
    ~SelectedByPress() = default;
};

// A mouse button or finger, and the signals that it sends. An object that is deactivated while it is pressed or dragged gets no further
// signals, so widgets reset themselves in OnDisabled.
class Pointer {
public:
    Pointer(int number, PointerButton button) : event_{.pointer = number, .button = button} {}

    void MoveTo(Vec2 position, Vec2 movement, const Ref<SceneObject>& hit);

    // Sends the hover signals: Exit to objects that are no longer under the pointer, from the innermost up to the common ancestor, then
    // Enter to the new ones.
    void Hover();
    void Leave();

    // Begins a press. Selects the usable control under the pointer, or clears the selection. Then sends Down. The object that receives it
    // becomes the pressed object; if there is none, the one that would receive Click does. Finally sends AboutToDrag to the object that
    // would receive Drag.
    void Press();
    // Sends the signals of a drag, once the pointer has moved far enough: BeginDrag, and also Up if the pressed object isn't the dragged
    // one. From then on sends Drag whenever the pointer moves.
    void Drag();
    // Ends a press. Sends Up to the pressed object, wherever the pointer is. Then sends Click, if the same object would receive it as at
    // the press, and finally Drop and EndDrag.
    void Release();
    // Ends a press that the system has cancelled: sends Up, but no Click.
    void Cancel();

    void Turn(Vec2 notches);

private:
    void ForgetWhatWasSwitchedOff();

    PointerEvent event_;
    std::vector<Ref<SceneObject>> hovered_, hoveredBefore_;
    Ref<SceneObject> clicked_;
    bool down_ = false;
    // How often the pressed and the dragged object had been deactivated when the press began, because a pool may deactivate and reactivate
    // an object within a frame.
    int pressedDeactivations_ = 0, draggedDeactivations_ = 0;
};

}  // namespace tallivar
