#pragma once

#include "engine/ui/pointers/PointerEvent.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Base of the framework's pointer widgets. It receives all signals without reacting to them, so that none is passed on to the object's
// parents. On a canvas it needs a graphic, in the world a collider.
class KeshUIInput : public BaseObject,
                    public EnterHandler,
                    public ExitHandler,
                    public DownHandler,
                    public UpHandler,
                    public ClickHandler,
                    public AboutToDragHandler,
                    public BeginDragHandler,
                    public DragHandler,
                    public EndDragHandler,
                    public DropHandler,
                    public WheelHandler,
                    public SelectHandler,
                    public DeselectHandler,
                    public UpdateSelectedHandler,
                    public MoveHandler,
                    public SubmitHandler,
                    public CancelHandler {
public:
    void OnEnter(const PointerEvent&) override {}
    void OnExit(const PointerEvent&) override {}
    void OnDown(const PointerEvent&) override {}
    void OnUp(const PointerEvent&) override {}
    void OnClick(const PointerEvent&) override {}

    void OnAboutToDrag(const PointerEvent&) override {}
    void OnBeginDrag(const PointerEvent&) override {}
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent&) override {}
    void OnDrop(const PointerEvent&) override {}
    void OnWheel(const PointerEvent&) override {}

    void OnSelect(const PointerEvent&) override {}
    void OnDeselect(const PointerEvent&) override {}
    void OnUpdateSelected(const PointerEvent&) override {}
    void OnMove(const PointerEvent&) override {}
    void OnSubmit(const PointerEvent&) override {}
    void OnCancel(const PointerEvent&) override {}

    // Returns whether a pointer event belongs to the left mouse button. A finger counts as that.
    static bool IsLeftMouse(const PointerEvent& event) { return event.button == PointerButton::Left; }
    static bool IsRightMouse(const PointerEvent& event) { return event.button == PointerButton::Right; }
    static bool IsMiddleMouse(const PointerEvent& event) { return event.button == PointerButton::Middle; }

protected:
    void OnReadyAwake() override;
};

}  // namespace tallivar
