/*
 * Applies changes to scene objects when a trigger is switched: activity, enabled components,
 * parent, drawing layer and order. The Describe functions connect the fields to templates, and the
 * work happens in the handlers that TriggerObject's switching leads to. Only the sorting trigger
 * stores earlier values to put back. The activity and component triggers derive both directions
 * from one flag instead.
 */
#include "game/spare/Framework/triggers/ActionTriggers.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void ActiveTrigger::Describe(Fields<ActiveTrigger>& f) {
    f.Base<TriggerObject>();
    f("show", &ActiveTrigger::show);
    f("target", &ActiveTrigger::target);
}
REGISTER(ActiveTrigger);

// The comparison inverts the switch if `show` is false: switching on gives true == false, which
// deactivates the object, and switching off gives false == false, which activates it.
void ActiveTrigger::SetShow(bool isShow) { (target ? *target : GetObject()).SetActive(isShow == show); }

void EnableTrigger::Describe(Fields<EnableTrigger>& f) {
    f.Base<TriggerObject>();
    f("scripts", &EnableTrigger::scripts);
    f("enable", &EnableTrigger::enable);
}
REGISTER(EnableTrigger);

void EnableTrigger::SwitchScripts(bool enabled) {
    for (const Ref<Component>& script : scripts) {
        if (script) script->SetEnabled(enabled);
    }
}

void ChangeParentTrigger::Describe(Fields<ChangeParentTrigger>& f) {
    f.Base<TriggerObject>();
    f("target", &ChangeParentTrigger::target);
    f("newParent", &ChangeParentTrigger::newParent);
    f("setPositionZero", &ChangeParentTrigger::setPositionZero);
}
REGISTER(ChangeParentTrigger);

// `setPositionZero` writes no zero. A target at local (3, 0) is still at local (3, 0) under its
// new parent.
void ChangeParentTrigger::TurnOnHandle() { target->SetParent(newParent.Get(), setPositionZero ? Keep::LocalValues : Keep::WorldPose); }

void ChangeSortingTrigger::Describe(Fields<ChangeSortingTrigger>& f) {
    f.Base<TriggerObject>();
    f("targetRender", &ChangeSortingTrigger::targetRender);
    f("sortingLayer", &ChangeSortingTrigger::sortingLayer);
    f("overrideOrder", &ChangeSortingTrigger::overrideOrder);
    f("sortingOrder", &ChangeSortingTrigger::sortingOrder);
}
REGISTER(ChangeSortingTrigger);

void ChangeSortingTrigger::TurnOnHandle() {
    if (!targetRender) return;
    // `oldLayer_` is only filled if a layer was replaced, which tells TurnOffHandle whether there
    // is one to restore.
    if (sortingLayer) oldLayer_ = std::exchange(targetRender->layer, *sortingLayer);
    if (!overrideOrder) return;
    // The order must be read before SetOrder, or switching off would restore the override.
    oldOrder_ = targetRender->OwnOrder();
    targetRender->SetOrder(sortingOrder);
}

void ChangeSortingTrigger::TurnOffHandle() {
    if (!targetRender) return;
    if (oldLayer_) targetRender->layer = *oldLayer_;
    if (overrideOrder) targetRender->SetOrder(oldOrder_);
}

void KeshMessage::Describe(Fields<KeshMessage>& f) {
    f.Base<TriggerObject>();
    f("handles", &KeshMessage::handles);
}
REGISTER(KeshMessage);

}  // namespace tallivar
