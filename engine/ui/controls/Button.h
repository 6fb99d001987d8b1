#pragma once

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

// A button that is clicked with the left mouse button, a finger or a Submit signal, while it is usable.
class Button final : public Selectable, public ClickHandler, public SubmitHandler {
public:
    // Raised when the button is clicked. Other code may raise it too, even while the button can't be used.
    Event<> clicked;

    void OnClick(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent& event) override { OnClick(event); }
    static void Describe(Fields<Button>& f);
};

}  // namespace tallivar
