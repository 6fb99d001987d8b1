/*
 * Turns collider touches into enter, stay and exit calls. Each touch is first checked for the kind
 * of its colliders and then for the tag of the other object. Collision areas pass it on directly,
 * while trigger areas let Notice update the list of visitors, which also decides whether the hooks
 * run. Disabling a trigger area empties that list and ends the occupation with one exit.
 */
#include "game/spare/Framework/triggers/TriggerAreas.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/common/Lists.h"

namespace tallivar {

void BaseColliderArea::Describe(Fields<BaseColliderArea>& f) {
    f("isValid", &BaseColliderArea::isValid_);
    f("filterTag", &BaseColliderArea::filterTag);
    f("filterTags", &BaseColliderArea::filterTags_);
    f.Operation("SetValid", &BaseColliderArea::SetValid);
    f.Operation("AddFilterTag", &BaseColliderArea::AddFilterTag);
    f.Operation("RemoveFilterTag", &BaseColliderArea::RemoveFilterTag);
}

void BaseColliderArea::AddFilterTag(const std::string& tag) { AddCE(filterTags_, tag); }

// Removes every equal entry, so the tag is no longer excluded even if the template lists it twice.
void BaseColliderArea::RemoveFilterTag(const std::string& tag) { std::erase(filterTags_, tag); }

bool BaseColliderArea::CheckValid(const Component& collider) const {
    const std::string& tag = collider.GetObject().Tag();
    // An exclusion outweighs the required tag: if `filterTag` is "Guest" and the excluded tags
    // contain "Guest" too, nothing passes. Without a `filterTag`, any tag passes that isn't
    // excluded.
    return (filterTag.empty() || tag == filterTag) && !ListContains(filterTags_, tag);
}

void BaseColliderArea::SetValid(bool valid) {
    isValid_ = valid;
    GetObject().SetActive(valid);
}

void BaseCollisionArea::OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) {
    // The opposite of the condition in BaseTriggerArea, so a given touch concerns only one of the
    // two kinds of area.
    if (own.isTrigger || other.isTrigger || !CheckValid(other)) return;
    switch (phase) {
        case TouchPhase::Begins: return OnEnterCollision();
        case TouchPhase::GoesOn: return OnStayCollision();
        case TouchPhase::Ends: return OnExitCollision();
    }
}

void CollisionArea::Describe(Fields<CollisionArea>& f) {
    f.Base<BaseColliderArea>();
    f("onEnterEvent", &CollisionArea::onEnterEvent);
    f("onExitEvent", &CollisionArea::onExitEvent);
    f("onStayEvent", &CollisionArea::onStayEvent);
}
REGISTER(CollisionArea);

// Visitors that were destroyed are null in the list and don't count.
bool OccupiedArea::IsTriggerIn() const { return std::ranges::any_of(inside_, &Ref<SceneObject>::Get); }

bool OccupiedArea::Notice(TouchPhase phase, const Component& other) {
    if (!CheckValid(other)) return false;
    const Ref<SceneObject> visitor = other.GetObject();
    if (phase == TouchPhase::Begins) {
        // Further colliders of an object that is already inside end here, so they cause no second
        // enter call.
        if (!IsCanEnter() || ListContains(inside_, visitor)) return false;
        // Drops the entries of destroyed visitors, which would otherwise pile up, since they get
        // no exit that could erase them by reference.
        std::erase_if(inside_, std::logical_not());
        inside_.push_back(visitor);
    } else if (phase == TouchPhase::Ends) {
        // Asked before the visitor is erased, so that the exit of the last one still counts.
        if (!IsCanExit() || !IsTriggerIn()) return false;
        std::erase(inside_, visitor);
    }
    // A touch that goes on also gets here. It leaves the list unchanged, and is reported even if
    // the object never entered it.
    return true;
}

// Empties the list and returns whether it had entries. Unlike in IsTriggerIn, destroyed visitors
// count, so an area whose only visitor was destroyed still reports its exit.
bool OccupiedArea::SendAllOut() { return !std::exchange(inside_, {}).empty(); }

void BaseTriggerArea::OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) {
    // Notice must come last, because it changes the list: a touch without a trigger mustn't get
    // that far. When the hooks run, the list is up to date, so IsTriggerIn is already false when
    // the only visitor leaves.
    if (!(own.isTrigger || other.isTrigger) || !Notice(phase, other)) return;
    switch (phase) {
        case TouchPhase::Begins: return OnEnterTrigger();
        case TouchPhase::GoesOn: return OnStayTrigger(other);
        case TouchPhase::Ends: return OnExitTrigger();
    }
}

void BaseTriggerArea::OnDisabled() {
    // The list is empty before the hook is called, so disabling the area again finds nothing to
    // report.
    if (SendAllOut()) OnExitTrigger();
}

void TriggerArea::Describe(Fields<TriggerArea>& f) {
    f.Base<BaseColliderArea>();
    f("enterHandles", &TriggerArea::enterHandles);
    f("exitHandles", &TriggerArea::exitHandles);
    f("stayHandles", &TriggerArea::stayHandles);
}
REGISTER(TriggerArea);

void TriggerArea3D::Describe(Fields<TriggerArea3D>& f) {
    f.Base<BaseColliderArea>();
    f("enterHandles", &TriggerArea3D::enterHandles);
    f("exitHandles", &TriggerArea3D::exitHandles);
    f("stayHandles", &TriggerArea3D::stayHandles);
}
REGISTER(TriggerArea3D);

void TriggerArea3D::OnTouch(const ColliderTouch& touch) {
    if (!(touch.own.IsVolume() || touch.other.IsVolume()) || !Notice(touch.phase, touch.other)) return;
    switch (touch.phase) {
        case TouchPhase::Begins: OnEnterTrigger(touch.other); return enterHandles.Raise();
        case TouchPhase::GoesOn: OnStayTrigger(touch.other); return stayHandles.Raise();
        // The exit hook takes a pointer, unlike the other two, because OnDisabled has no collider
        // to pass.
        case TouchPhase::Ends: OnExitTrigger(&touch.other); return exitHandles.Raise();
    }
}

void TriggerArea3D::OnDisabled() {
    if (SendAllOut()) OnExitTrigger(nullptr);
}

}  // namespace tallivar
