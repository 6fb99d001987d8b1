#pragma once

// Widgets that only forward pointer input.

#include "engine/core/Event.h"
#include "game/Framework/widgets/KeshUIInput.h"

namespace tallivar {

// An area that can be clicked with the left button, without states or effects.
class ClickArea : public KeshUIInput {
public:
    Event<> clickHandles, pressHandles, releaseHandles;

    void OnClick(const PointerEvent& event) override { RaiseForLeft(clickHandles, event); }
    void OnDown(const PointerEvent& event) override { RaiseForLeft(pressHandles, event); }
    void OnUp(const PointerEvent& event) override { RaiseForLeft(releaseHandles, event); }
    static void Describe(Fields<ClickArea>& f);

private:
    static void RaiseForLeft(const Event<>& handles, const PointerEvent& event) {
        if (IsLeftMouse(event)) handles.Raise();
    }
};

// Lets code listen to pointer input on any object: UIEventListener::Get(thumb).onDrag.Add(this, &Dial::Turn).
class UIEventListener : public KeshUIInput {
public:
    // Returns the object's listener. If it has none yet, one is added.
    static UIEventListener& Get(SceneObject& object);

    using Relay = Event<SceneObject&, const PointerEvent&>;
    Relay onClick, onHoverIn, onHoverOut, onPressDown, onPressUp, onDragStart, onDrag, onDragEnd;

    void OnClick(const PointerEvent& event) override { onClick.Raise(GetObject(), event); }
    void OnEnter(const PointerEvent& event) override { onHoverIn.Raise(GetObject(), event); }
    void OnExit(const PointerEvent& event) override { onHoverOut.Raise(GetObject(), event); }
    void OnDown(const PointerEvent& event) override { onPressDown.Raise(GetObject(), event); }
    void OnUp(const PointerEvent& event) override { onPressUp.Raise(GetObject(), event); }
    void OnBeginDrag(const PointerEvent& event) override { onDragStart.Raise(GetObject(), event); }
    void OnDrag(const PointerEvent& event) override { onDrag.Raise(GetObject(), event); }
    void OnEndDrag(const PointerEvent& event) override { onDragEnd.Raise(GetObject(), event); }
    static void Describe(Fields<UIEventListener>& f);
};

}  // namespace tallivar
