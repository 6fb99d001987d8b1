#pragma once

#include <type_traits>

#include "engine/core/scene/SceneObject.h"
#include "game/Framework/pools/TemplatePool.h"

namespace tallivar {

// An original to copy, and the parent for the copies. If the original belongs to a template, the user must keep that loaded.
class CopySource {
public:
    // Logs an error if `prefab` is null.
    CopySource(const SceneObject* prefab, SceneObject* parent);

    const SceneObject* Prefab() const { return prefab_.Get(); }
    SceneObject* Parent() const { return parent_.Get(); }
    // Sets the parent for copies that are made from now on.
    void UpdateParent(SceneObject* parent) { parent_ = parent; }

protected:
    // Returns a copy with the original's local position, rotation and scale, or null if there is no original.
    SceneObject* MakeCopy() const;

private:
    Ref<const SceneObject> prefab_;
    Ref<SceneObject> parent_;
};

// Copies of one object under one parent, such as the rows of a list or damage numbers. T is `SceneObject`, or a component of the copies.
template <class T = SceneObject>
class SceneObjectPool : public TemplatePool<Ref<T>>, public CopySource {
public:
    explicit SceneObjectPool(const SceneObject* prefab, SceneObject* parent = nullptr) : CopySource(prefab, parent) {}

protected:
    Ref<T> CreateInstance() override {
        SceneObject* copy = MakeCopy();
        if constexpr (std::is_same_v<T, SceneObject>) {
            return copy;
        } else {
            T* component = copy ? copy->Get<T>() : nullptr;
            if (!component) Destroy(copy);
            return component;
        }
    }

    void DestroyInstance(const Ref<T>& target) override {
        if constexpr (std::is_same_v<T, SceneObject>)
            Destroy(target);
        else
            Destroy(target->GetObject());
    }
};

// Raises events when its object is activated and deactivated.
class PoolGameObject : public Component {
public:
    // Deactivates the object instead of destroying it. A `SelfReturningPool` then takes it back.
    virtual void Destroy() { GetObject().SetActive(false); }

    void OnEnabled() override { enableEvent.Raise(*this); }
    void OnDisabled() override { disableEvent.Raise(*this); }

    Event<PoolGameObject&> enableEvent;
    Event<PoolGameObject&> disableEvent;
};

// Activates the objects that it spawns, and takes them back as soon as they become inactive for any reason.
class SelfReturningPool : public SceneObjectPool<SceneObject> {
public:
    using SceneObjectPool::SceneObjectPool;

private:
    void OnObjectSpawned(const Ref<SceneObject>& object) override;
    void OnObjectDeSpawned(const Ref<SceneObject>& object) override;
    void TakeBack(PoolGameObject& marker) { Despawn(marker.GetObject()); }
};

}  // namespace tallivar
