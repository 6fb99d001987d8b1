// The interface's work in each frame, and its short names in templates.
#include "engine/assets/ShortName.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/drawing/InterfacePainting.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/pointers/Pointers.h"

namespace tallivar {

FILL_PLACE(Pointers, [] {
    The<Pointers>().Update();
    InputField::TypeIntoEdited();
});

FILL_PLACE(Scrolling, [] {
    ScrollView::AdvanceAll(std::min(Time::UnscaledDelta(), Time::longestDelta));
    Selectable::FadeAll(Time::UnscaledDelta());
});

FILL_PLACE(Layout, [] {
    Layout::UpdateNow();
    InputField::ReturnKeys();
});

FILL_PLACE(Interface, [] { The<InterfacePainting>().Draw(); });

namespace {

const ShortName anchor("anchor", "Rect.anchor"), pivot("pivot", "Rect.pivot"), size("size", "Rect.size");

}  // namespace
}  // namespace tallivar
