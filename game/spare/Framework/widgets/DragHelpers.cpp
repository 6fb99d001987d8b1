/*
 * Holds two drag components: one forwards the four drag notifications to a scroll view, the other
 * moves its own object within limits.
 */
#include "game/spare/Framework/widgets/DragHelpers.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/common/SceneObjects.h"

namespace tallivar {

void KeshDragScrollRect::Describe(Fields<KeshDragScrollRect>& f) { f("scrollView", &KeshDragScrollRect::scrollView); }
REGISTER(KeshDragScrollRect);

void KeshDragScrollRect::OnEnabled() {
    // Before the start there is nothing to do here, because OnStart makes the first search.
    if (isStarted) FindScrollView();
}

void KeshDragScrollRect::FindScrollView() {
    ScrollView* nearest = FindInParents<ScrollView>(&GetObject());
    // Once the field was empty or equal to the nearest view, the flag stays set, and later
    // searches follow the item to a new parent. A different view that was assigned by hand is
    // kept.
    isFound_ = isFound_ || !scrollView || scrollView == nearest;
    if (isFound_) scrollView = nearest;
}

void KeshDragScrollRect::OnAboutToDrag(const PointerEvent& event) {
    if (scrollView) scrollView->OnAboutToDrag(event);
}

void KeshDragScrollRect::OnBeginDrag(const PointerEvent& event) {
    if (scrollView) scrollView->OnBeginDrag(event);
}

void KeshDragScrollRect::OnDrag(const PointerEvent& event) {
    if (scrollView) scrollView->OnDrag(event);
}

void KeshDragScrollRect::OnEndDrag(const PointerEvent& event) {
    if (scrollView) scrollView->OnEndDrag(event);
}

void DragUIController::Describe(Fields<DragUIController>& f) {
    f("min", &DragUIController::min);
    f("max", &DragUIController::max);
    f("parentZoom", &DragUIController::parentZoom);
    f("lockController", &DragUIController::lockController);
}
REGISTER(DragUIController);

Vec3 DragUIController::Position() const { return GetObject().Position(); }

void DragUIController::OnDrag(const PointerEvent& event) {
    if (lockController) return;
    delta_ = event.movement;
    const Vec3 place = GetObject().LocalPosition();
    // A movement of 50 pixels at a parentZoom of 2 is 25 units, so an x of 90 becomes 115 and is
    // clamped to 100. parentZoom must not be 0. The depth is kept.
    GetObject().SetLocalPosition({glm::clamp(Vec2(place) + delta_ / parentZoom, min, max), place.z});
}

}  // namespace tallivar
