#pragma once

#include <memory>
#include <string>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/pools/TemplatePool.h"
#include "game/Framework/screens/LogicManager.h"

namespace tallivar {

// An object that controls a scene object (see `KeshLogic`) and can return itself to its `ComponentPool`.
class PoolComponent : public KeshComponent {
public:
    static constexpr EventKey<KeshComponent*> RECYCLE{"RECYCLE"};

    void Recycle() { DispatchEvent(RECYCLE, this); }
};

// A pool of objects that each control a copy of the same template (see `KeshLogic`). The copies are visible while they are in use. If the
// template is given by a path, `Spawn` may return an object whose copy is still being loaded.
template <std::derived_from<KeshComponent> T>
class ComponentPool : public TemplatePool<std::shared_ptr<T>> {
public:
    ComponentPool(std::string prefabPath, SceneObject* parent) : prefabPath_(std::move(prefabPath)), parent_(parent) {}
    ComponentPool(AssetRef<Template> prefab, SceneObject* parent) : prefab_(std::move(prefab)), parent_(parent) {}

private:
    std::shared_ptr<T> CreateInstance() override {
        if (!prefabPath_.empty()) return Visitor::Logic()->Instantiate<T>(prefabPath_, parent_.Get());
        std::shared_ptr<T> logic = Visitor::Logic()->Instance<T>();
        Visitor::Logic()->CreateAsset(*logic, prefab_, parent_.Get());
        return logic;
    }
    void DestroyInstance(const std::shared_ptr<T>& logic) override { logic->Destroy(); }

    void OnObjectSpawned(const std::shared_ptr<T>& logic) override {
        logic->AddListener(PoolComponent::RECYCLE, this, &ComponentPool::TakeBack);
        logic->SetActive(true);
    }
    void OnObjectDeSpawned(const std::shared_ptr<T>& logic) override {
        logic->SetActive(false);
        logic->RemoveListener(PoolComponent::RECYCLE, this, &ComponentPool::TakeBack);
    }
    void TakeBack(KeshComponent* logic) { this->Despawn(std::static_pointer_cast<T>(logic->shared_from_this())); }

    std::string prefabPath_;
    AssetRef<Template> prefab_;
    Ref<SceneObject> parent_;
};

}  // namespace tallivar
