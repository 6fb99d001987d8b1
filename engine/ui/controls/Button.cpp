#include "engine/ui/controls/Button.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void Button::OnClick(const PointerEvent& event) {
    if (Accepts(event)) clicked.Raise();
}

void Button::Describe(Fields<Button>& f) {
    f.Base<Selectable>();
    f("clicked", &Button::clicked);
}
REGISTER(Button);

}  // namespace tallivar
