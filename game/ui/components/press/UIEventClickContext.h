#pragma once

#include <optional>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class UIComponent;

// Details of a click or a long press. Listeners must not keep a reference after the call.
struct UIEventClickContext {
    Ref<UIComponent> currentTarget;
    std::vector<Ref<UIComponent>> dispatchPath;  // all widgets that have received the event, in order
    // The pointer's event that caused this one. Empty for clicks through a button or by gamepad, and for the start of a long press.
    std::optional<PointerEvent> pointerEventData;
    bool stopped = false;  // only a note for other listeners; delivery continues

    void Clear() { Reset(nullptr); }
    void Reset(const PointerEvent* pointer);
    void Stop() { stopped = true; }

    // A widget forwards an event to a child widget by making the child the target and calling the handler again
    void PassTo(UIComponent& target);
    void HandleClick();
    bool HandleLongPressClick();  // false if nothing has answered it
    void HandleLongPressRelease();
};

}  // namespace tallivar
