#pragma once

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

// Is clicked by the left button, a finger or Submit, while it is usable.
class Button final : public Selectable, public ClickHandler, public SubmitHandler {
public:
    // Raising it from code always works.
    Event<> clicked;

    void OnClick(const PointerEvent& event) override;
    void OnSubmit(const PointerEvent& event) override { OnClick(event); }
    static void Describe(Fields<Button>& f);
};

}  // namespace tallivar
