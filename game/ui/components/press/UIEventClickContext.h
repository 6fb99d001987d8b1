#pragma once

#include <optional>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class UIComponent;

// What comes with a click or a long press. Listeners must not keep it beyond the call.
struct UIEventClickContext {
    Ref<UIComponent> currentTarget;
    std::vector<Ref<UIComponent>> dispatchPath;  // all that it has been delivered to, in order
    // Often none: for a click through a button, by gamepad, and for a long press that time alone has brought about.
    std::optional<PointerEvent> pointerEventData;
    bool stopped = false;  // a note among listeners; it holds up no delivery

    void Clear() { Reset(nullptr); }
    void Reset(const PointerEvent* pointer);
    void Stop() { stopped = true; }

    // A widget hands an event on to an inner one by making that the target, and delivering again
    void PassTo(UIComponent& target);
    void HandleClick();
    void HandleLongPressClick();
    void HandleLongPressRelease();
};

}  // namespace tallivar
