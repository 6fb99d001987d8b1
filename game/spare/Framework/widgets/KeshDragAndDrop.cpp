/*
 * Carries an object, or a clone of it, along with the finger and reports what lies below it. The
 * begin handler sets carried_ and grip_, which the move and end handlers rely on; without a
 * carried object they report nothing. Colliders of the carried object are off during the drag, so
 * that the search for a drop target doesn't find the object itself. At each stage the Drag method
 * runs before the matching event is raised.
 */
#include "game/spare/Framework/widgets/KeshDragAndDrop.h"

#include "engine/core/fields/Fields.h"
#include "engine/physics/Collider.h"
#include "game/Framework/colliders/FlatCollider.h"
#include "game/Framework/colliders/Picking.h"
#include "game/common/SceneObjects.h"

namespace tallivar {

void KeshDragAndDrop::Describe(Fields<KeshDragAndDrop>& f) {
    f.Base<KeshDragInput>();
    f("cloneOnDrag", &KeshDragAndDrop::cloneOnDrag);
    f("useOffset", &KeshDragAndDrop::useOffset);
    f("dropLayerMask", &KeshDragAndDrop::dropLayerMask);
    f("checkAnchor", &KeshDragAndDrop::checkAnchor);
    f("dragTarget", &KeshDragAndDrop::dragTarget);
    f("dragColl", &KeshDragAndDrop::dragColl);
    f("onDragBegin", &KeshDragAndDrop::onDragBegin);
    f("onDrag", &KeshDragAndDrop::onDrag);
    f("onDragEnd", &KeshDragAndDrop::onDragEnd);
    f.Operation("ResetToOriginalPos", &KeshDragAndDrop::ResetToOriginalPos);
    f.Operation("OnDragStart", &KeshDragAndDrop::OnDragStart);
    f.Operation("OnDragMove", &KeshDragAndDrop::OnDragMove);
    f.Operation("OnDragEnd", &KeshDragAndDrop::OnDragEnd);
}
REGISTER(KeshDragAndDrop);

void KeshDragAndDrop::OnAwake() {
    KeshDragInput::OnAwake();
    // A local position, so a reset puts the object back relative to its parent, even if the parent
    // has moved.
    originalPos_ = DragTransform().LocalPosition();
}

void KeshDragAndDrop::ResetToOriginalPos() {
    // Does nothing until a first drag has set carried_.
    if (carried_) carried_->SetLocalPosition(originalPos_);
}

SceneObject* KeshDragAndDrop::GetObjectByScreenPos(Vec2 screenPos) const { return PickObject2D(screenPos, Camera::Main(), dropLayerMask); }

void KeshDragAndDrop::SetColliderEnable(bool enable) {
    // An assigned dragColl is switched alone. Otherwise both kinds of collider on the carried
    // object are switched, or those on the drag transform before any drag.
    if (dragColl) return dragColl->SetEnabled(enable);
    const SceneObject& carried = carried_ ? *carried_ : DragTransform();
    if (Collider* collider = carried.Get<Collider>()) collider->SetEnabled(enable);
    if (FlatCollider* collider = carried.Get<FlatCollider>()) collider->SetEnabled(enable);
}

void KeshDragAndDrop::OnDragBeginHandle(Vec2 fingerPos, Vec2) {
    SceneObject& source = DragTransform();
    carried_ = cloneOnDrag ? Instance(source, source.Parent()) : source;
    // The clone brings its own copy of this component, whose colliders must be off as well.
    if (KeshDragAndDrop* twin = cloneOnDrag ? carried_->Get<KeshDragAndDrop>() : nullptr) twin->SetColliderEnable(false);

    // With the object at x 5 and the finger at x 3, the grip is 2, and moving the finger to 4 puts
    // the object at 6. Without useOffset the object jumps to the finger.
    grip_ = useOffset ? carried_->Position() - GetWorldPos(fingerPos) : Vec3();
    carried_->SetPosition(GetWorldPos(fingerPos) + grip_);
    SetColliderEnable(false);
    DragBegin(*carried_);
    onDragBegin.Raise();
}

void KeshDragAndDrop::OnDragMoveHandle(Vec2 fingerPos, Vec2) {
    if (!carried_) return;
    carried_->SetPosition(GetWorldPos(fingerPos) + grip_);
    DragMove(*carried_, GetObjectByScreenPos(fingerPos));
    onDrag.Raise();
}

// The drop target is searched at the anchor's place on the screen if there is one, otherwise at
// the finger.
void KeshDragAndDrop::OnDragEndHandle(Vec2 fingerPos) {
    // Searched while the object's own colliders are still disabled.
    SceneObject* below = GetObjectByScreenPos(checkAnchor ? ExchangeToScreenPosition(checkAnchor->Position()) : fingerPos);
    // Comes before the check below, so that an assigned dragColl is enabled again even if the
    // carried object is gone.
    SetColliderEnable(true);
    if (!carried_) return;
    if (cloneOnDrag) Destroy(carried_);
    DragEnd(*carried_, below);
    onDragEnd.Raise();
}

}  // namespace tallivar
