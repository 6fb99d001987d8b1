#pragma once

// Places that notice who comes and goes, through the collider on their object.

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "game/Framework/colliders/FlatCollider.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Who counts, by the tag of the collider's object: one tag that it must have, if any, and others that it must not.
class BaseColliderArea : public BaseObject {
public:
    std::string filterTag;
    void AddFilterTag(const std::string& tag);
    void RemoveFilterTag(const std::string& tag);
    bool CheckValid(const Component& collider) const;

    // Switches its whole object.
    bool IsValid() const { return isValid_; }
    void SetValid(bool valid);

    static void Describe(Fields<BaseColliderArea>& f);

private:
    std::vector<std::string> filterTags_;
    bool isValid_ = true;
};

// Hears of flat colliders where neither is a trigger.
class BaseCollisionArea : public BaseColliderArea, public FlatTouchListener {
public:
    void OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) final;

protected:
    virtual void OnEnterCollision() {}
    virtual void OnStayCollision() {}
    virtual void OnExitCollision() {}
};

// The same, for listeners that a template writes.
class CollisionArea : public BaseCollisionArea {
public:
    Event<> onEnterEvent, onStayEvent, onExitEvent;

    static void Describe(Fields<CollisionArea>& f);

protected:
    void OnEnterCollision() override { onEnterEvent.Raise(); }
    void OnStayCollision() override { onStayEvent.Raise(); }
    void OnExitCollision() override { onExitEvent.Raise(); }
};

// An area that knows who is inside. An object enters once, however many colliders it has, and leaves with the first of them.
class OccupiedArea : public BaseColliderArea {
public:
    bool IsTriggerIn() const;
    // Those that were destroyed inside are none.
    const std::vector<Ref<SceneObject>>& EnterGameObjects() const { return inside_; }

protected:
    virtual bool IsCanEnter() const { return true; }
    virtual bool IsCanExit() const { return true; }

    // Both keep the list, and answer whether there is something to tell.
    bool Notice(TouchPhase phase, const Component& other);
    bool SendAllOut();

private:
    std::vector<Ref<SceneObject>> inside_;
};

// Hears of flat colliders where either is a trigger. Switched off while it is occupied, it tells of one exit.
class BaseTriggerArea : public OccupiedArea, public FlatTouchListener {
public:
    void OnFlatTouch(TouchPhase phase, FlatCollider& own, FlatCollider& other) final;
    void OnDisabled() override;

protected:
    virtual void OnEnterTrigger() {}
    virtual void OnStayTrigger(FlatCollider& other) {}
    virtual void OnExitTrigger() {}
};

// The same, for listeners that a template writes.
class TriggerArea : public BaseTriggerArea {
public:
    Event<> enterHandles, stayHandles, exitHandles;

    static void Describe(Fields<TriggerArea>& f);

protected:
    void OnEnterTrigger() override { enterHandles.Raise(); }
    void OnStayTrigger(FlatCollider&) override { stayHandles.Raise(); }
    void OnExitTrigger() override { exitHandles.Raise(); }
};

// Hears of colliders in space where either is a volume. Each event follows its hook. Switched off while it is occupied, it calls the exit
// hook with null, and raises nothing.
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
