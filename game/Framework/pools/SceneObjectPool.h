#pragma once

#include <type_traits>

#include "engine/core/scene/SceneObject.h"
#include "game/Framework/pools/TemplatePool.h"

namespace tallivar {

// An object to be copied, and the parent that the copies go under. If the original belongs to a template, its user must keep that loaded.
class CopySource {
public:
    // Says so in the log if there is no original.
    CopySource(const SceneObject* prefab, SceneObject* parent);

    const SceneObject* Prefab() const { return prefab_.Get(); }
    SceneObject* Parent() const { return parent_.Get(); }
    // For the copies made from now on.
    void UpdateParent(SceneObject* parent) { parent_ = parent; }

protected:
    // With the original's local pose; none without an original.
    SceneObject* MakeCopy() const;

private:
    Ref<const SceneObject> prefab_;
    Ref<SceneObject> parent_;
};

// Copies of one object under one parent: the rows of a list, the numbers over a hit. T is `SceneObject`, or the component by which the
// copies are known.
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

// Tells when its object is switched on and off.
class PoolGameObject : public Component {
public:
    // Only deactivates its object, which sends it back to a `SelfReturningPool`.
    virtual void Destroy() { GetObject().SetActive(false); }

    void OnEnabled() override { enableEvent.Raise(*this); }
    void OnDisabled() override { disableEvent.Raise(*this); }

    Event<PoolGameObject&> enableEvent;
    Event<PoolGameObject&> disableEvent;
};

// Activates what it lends out, and takes it back as soon as it turns inactive, for whatever reason.
class SelfReturningPool : public SceneObjectPool<SceneObject> {
public:
    using SceneObjectPool::SceneObjectPool;

private:
    void OnObjectSpawned(const Ref<SceneObject>& object) override;
    void OnObjectDeSpawned(const Ref<SceneObject>& object) override;
    void TakeBack(PoolGameObject& marker) { Despawn(marker.GetObject()); }
};

}  // namespace tallivar
