/*
 * Decides at the beginning of a drag whether this view or an enclosing one handles it. The choice
 * is kept in `takenBy_` until the next drag begins, and wheel events follow it too.
 */
#include "game/spare/ui/components/motion/CustomScrollRect.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

REGISTER(CustomScrollRect);

bool CustomScrollRect::HandOn(Signal signal, const PointerEvent& event) const {
    if (takenBy_) Send(&takenBy_->GetObject(), signal, event);
    return static_cast<bool>(takenBy_);
}

void CustomScrollRect::OnBeginDrag(const PointerEvent& event) {
    const bool sideways = std::abs(event.movement.x) > std::abs(event.movement.y);
    const SceneObject* parent = GetObject().Parent();
    // A movement of (5, 2) is sideways, so a vertical list gives it away and a horizontal one
    // keeps it. Without an enclosing view of this class, the drag stays here.
    takenBy_ = parent && sideways != horizontal ? parent->InParents<CustomScrollRect>() : nullptr;
    if (!HandOn(Signal::BeginDrag, event)) ScrollView::OnBeginDrag(event);
}

void CustomScrollRect::OnDrag(const PointerEvent& event) {
    if (!HandOn(Signal::Drag, event)) ScrollView::OnDrag(event);
}

void CustomScrollRect::OnEndDrag(const PointerEvent& event) {
    if (!HandOn(Signal::EndDrag, event)) ScrollView::OnEndDrag(event);
}

void CustomScrollRect::OnWheel(const PointerEvent& event) {
    if (!HandOn(Signal::Wheel, event)) ScrollView::OnWheel(event);
}

}  // namespace tallivar
