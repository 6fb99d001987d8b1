#pragma once

#include <vector>

#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

// For a handler of Select that a press can give the selection to.
class SelectedByPress {
public:
    virtual bool IsUsable() const = 0;

protected:
    ~SelectedByPress() = default;
};

// One mouse button or one finger, and the signals that it sends. An object that is switched off while pressed or dragged gets
// nothing more: widgets tidy up in their disabled hook.
class Pointer {
public:
    Pointer(int number, PointerButton button) : event_{.pointer = number, .button = button} {}

    void MoveTo(Vec2 position, Vec2 movement, const Ref<SceneObject>& hit);

    // Exit for what is no longer under it, from the inside out up to the common ancestor; then Enter likewise.
    void Hover();
    void Leave();

    // The usable control under it is selected, or nothing. Then Down, whose receiver is the press object (without one, the receiver of
    // Click), and AboutToDrag to the receiver of Drag.
    void Press();
    // Beyond the threshold: BeginDrag, and Up at once if something else is pressed than dragged. From then on Drag, whenever it moves.
    void Drag();
    // Up to the press object, wherever the pointer is; then Click, if its receiver is still that of the press; then Drop and EndDrag.
    void Release();
    // Up without Click.
    void Cancel();

    void Turn(Vec2 notches);

private:
    void ForgetWhatWasSwitchedOff();

    PointerEvent event_;
    std::vector<Ref<SceneObject>> hovered_, hoveredBefore_;
    Ref<SceneObject> clicked_;
    bool down_ = false;
    // How often these two had been switched off when the press began: a pool may do that and undo it within one frame.
    int pressedDeactivations_ = 0, draggedDeactivations_ = 0;
};

}  // namespace tallivar
