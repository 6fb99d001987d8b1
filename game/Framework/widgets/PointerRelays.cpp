/*
 * Lists the events of the two pointer relays under names and registers both types. The named
 * events are the ones that the relays' pointer handlers raise.
 */
#include "game/Framework/widgets/PointerRelays.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void ClickArea::Describe(Fields<ClickArea>& f) {
    f("clickHandles", &ClickArea::clickHandles);
    f("pressHandles", &ClickArea::pressHandles);
    f("releaseHandles", &ClickArea::releaseHandles);
}
REGISTER(ClickArea);

void UIEventListener::Describe(Fields<UIEventListener>& f) {
    f("onClick", &UIEventListener::onClick);
    f("onHoverIn", &UIEventListener::onHoverIn);
    f("onHoverOut", &UIEventListener::onHoverOut);
    f("onPressDown", &UIEventListener::onPressDown);
    f("onPressUp", &UIEventListener::onPressUp);
    f("onDragStart", &UIEventListener::onDragStart);
    f("onDrag", &UIEventListener::onDrag);
    f("onDragEnd", &UIEventListener::onDragEnd);
}
REGISTER(UIEventListener);

// Repeated calls for one object give the same listener, so handlers from different callers gather
// on the same relays.
UIEventListener& UIEventListener::Get(SceneObject& object) { return object.GetOrAdd<UIEventListener>(); }

}  // namespace tallivar
