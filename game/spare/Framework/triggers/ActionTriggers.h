#pragma once

// Triggers that change objects of the scene, for instance their activity, their parent or their drawing order.

#include <optional>

#include "engine/core/Event.h"
#include "engine/render/Visual.h"
#include "game/spare/Framework/triggers/TriggerObject.h"

namespace tallivar {

// A trigger that acts every time it is switched on or off.
class RepeatableTrigger : public TriggerObject {
public:
    bool CanTurnOn() const override { return true; }
    bool CanTurnOff() const override { return true; }
};

// A trigger that activates an object while it is on, or while it is off if `show` isn't set. Without a `target`, that is its own object.
class ActiveTrigger : public RepeatableTrigger {
public:
    bool show = true;
    Ref<SceneObject> target;

    virtual void SetShow(bool isShow);
    static void Describe(Fields<ActiveTrigger>& f);

protected:
    void TurnOnHandle() override { SetShow(true); }
    void TurnOffHandle() override { SetShow(false); }
};

// A trigger that sets components to `enable` when it is switched on, and to the opposite when it is switched off.
class EnableTrigger : public TriggerObject {
public:
    std::vector<Ref<Component>> scripts;
    bool enable = false;

    static void Describe(Fields<EnableTrigger>& f);

protected:
    void TurnOnHandle() override { SwitchScripts(enable); }
    void TurnOffHandle() override { SwitchScripts(!enable); }

private:
    void SwitchScripts(bool enabled);
};

// Changes an object's parent. The object keeps its world position, or its local one if `setPositionZero` is set.
class ChangeParentTrigger : public TriggerObject {
public:
    Ref<SceneObject> target, newParent;
    bool setPositionZero = false;

    static void Describe(Fields<ChangeParentTrigger>& f);

protected:
    void TurnOnHandle() override;
};

// A trigger that changes a visual's layer, its order, or both, while it is on.
class ChangeSortingTrigger : public TriggerObject {
public:
    Ref<Visual> targetRender;
    std::optional<DrawLayer> sortingLayer;
    bool overrideOrder = false;
    int sortingOrder = 0;

    static void Describe(Fields<ChangeSortingTrigger>& f);

protected:
    void TurnOnHandle() override;
    void TurnOffHandle() override;

private:
    std::optional<DrawLayer> oldLayer_;
    int oldOrder_ = 0;
};

// Calls the listeners from its template each time it is switched on.
class KeshMessage : public RepeatableTrigger {
public:
    Event<> handles;

    static void Describe(Fields<KeshMessage>& f);

protected:
    void TurnOnHandle() override { handles.Raise(); }
};

}  // namespace tallivar
