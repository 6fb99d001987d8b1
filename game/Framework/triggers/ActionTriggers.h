#pragma once

// Triggers that do something to the scene.

#include <optional>

#include "engine/core/Event.h"
#include "engine/render/Visual.h"
#include "game/Framework/triggers/TriggerObject.h"

namespace tallivar {

// A trigger that acts every time it is switched, either way.
class RepeatableTrigger : public TriggerObject {
public:
    bool CanTurnOn() const override { return true; }
    bool CanTurnOff() const override { return true; }
};

// Shows an object while it is on, or without `show` while it is off: its own, unless another is named.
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

// Switches components to `enable` while it is on, and to the opposite when it goes off.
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

// Gives an object another parent. It stays where it is in the world, or with `setPositionZero` keeps its local values.
class ChangeParentTrigger : public TriggerObject {
public:
    Ref<SceneObject> target, newParent;
    bool setPositionZero = false;

    static void Describe(Fields<ChangeParentTrigger>& f);

protected:
    void TurnOnHandle() override;
};

// Draws a visual on another layer, in another order, or both, while it is on.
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

// Calls whatever its template has written, each time it is turned on.
class KeshMessage : public RepeatableTrigger {
public:
    Event<> handles;

    static void Describe(Fields<KeshMessage>& f);

protected:
    void TurnOnHandle() override { handles.Raise(); }
};

}  // namespace tallivar
