#pragma once

// Areas that detect objects through the collider on their own object.

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/colliders/FlatCollider.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Selects the objects that count by the tag of the collider's object: an optional tag that it must have, and tags that it must not have.
class BaseColliderArea : public BaseObject {
public:
    std::string filterTag;
    void AddFilterTag(const std::string& tag);
    void RemoveFilterTag(const std::string& tag);
    bool CheckValid(const Component& collider) const;

    // Whether the area works. `SetValid` activates or deactivates its whole object.
    bool IsValid() const { return isValid_; }
    void SetValid(bool valid);

    static void Describe(Fields<BaseColliderArea>& f);

private:
    std::vector<std::string> filterTags_;
    bool isValid_ = true;
};

// Base of areas that react to the touch of flat colliders, if neither is a trigger.
class BaseCollisionArea : public BaseColliderArea, public FlatTouchListener {
public:
    void OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) final;

protected:
    virtual void OnEnterCollision() {}
    virtual void OnStayCollision() {}
    virtual void OnExitCollision() {}
};

// A collision area with events for listeners in templates.
class CollisionArea : public BaseCollisionArea {
public:
    Event<> onEnterEvent, onStayEvent, onExitEvent;

    static void Describe(Fields<CollisionArea>& f);

protected:
    void OnEnterCollision() override { onEnterEvent.Raise(); }
    void OnStayCollision() override { onStayEvent.Raise(); }
    void OnExitCollision() override { onExitEvent.Raise(); }
};

// An area that stores which objects are inside. An object enters once, however many colliders it has, and leaves with the first of them.
class OccupiedArea : public BaseColliderArea {
public:
    bool IsTriggerIn() const;
    // The objects inside the area. Those that were destroyed there are null.
    const std::vector<Ref<SceneObject>>& EnterGameObjects() const { return inside_; }

protected:
    virtual bool IsCanEnter() const { return true; }
    virtual bool IsCanExit() const { return true; }

    // Update the list of objects inside the area, and return whether listeners need to be notified.
    bool Notice(TouchPhase phase, const Component& other);
    bool SendAllOut();

private:
    std::vector<Ref<SceneObject>> inside_;
};

// Base of areas that react to the touch of flat colliders, if either is a trigger. If it is disabled while it is occupied, it reports a
// single exit.
class BaseTriggerArea : public OccupiedArea, public FlatTouchListener {
public:
    void OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) final;
    void OnDisabled() override;

protected:
    virtual void OnEnterTrigger() {}
    virtual void OnStayTrigger(FlatCollider& other) {}
    virtual void OnExitTrigger() {}
};

// A trigger area with events for listeners in templates.
class TriggerArea : public BaseTriggerArea {
public:
    Event<> enterHandles, stayHandles, exitHandles;

    static void Describe(Fields<TriggerArea>& f);

protected:
    void OnEnterTrigger() override { enterHandles.Raise(); }
    void OnStayTrigger(FlatCollider&) override { stayHandles.Raise(); }
    void OnExitTrigger() override { exitHandles.Raise(); }
};

// An area that reacts to the touch of colliders in space, if either is a volume. Each event follows its hook. If it is disabled while it is
// occupied, it calls the exit hook with null, and raises no event.
class TriggerArea3D : public OccupiedArea, public TouchListener {
public:
    Event<> enterHandles, stayHandles, exitHandles;

    void OnTouch(const ColliderTouch& touch) final;
    void OnDisabled() override;
    static void Describe(Fields<TriggerArea3D>& f);

protected:
    virtual void OnEnterTrigger(Collider& other) {}
    virtual void OnStayTrigger(Collider& other) {}
    virtual void OnExitTrigger(Collider* other) {}
};

}  // namespace tallivar
