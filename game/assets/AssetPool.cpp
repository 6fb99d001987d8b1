#include "game/assets/AssetPool.h"

#include "game/assets/IAssetCache.h"

namespace tallivar {

void IAssetCache::BeginLoan(AssetPool* pool, std::string_view id, const AssetLabels& labels) {
    pool_ = pool;
    isActive_ = true;
    id_ = id;
    labels_ = labels;
    onDespawn.RemoveAll();
    onDespawn.Add(this, &IAssetCache::EndLoan);
}

const SceneObject* IAssetCache::Original() const { return pool_ && !pool_->IsClosed() ? &pool_->Original()->Root() : nullptr; }

// Removes the listeners first, because the hooks called below may raise the event again or start the next loan.
void IAssetCache::EndLoan() {
    ++loanNumber_;
    isActive_ = false;
    onDespawn.RemoveAll();
    SceneObject& instance = dynamic_cast<Component&>(*this).GetObject();
    if (pool_) return pool_->TakeBack(instance);
    Destroy(instance);
    instance.SetActive(false);
}

AssetPool::AssetPool(AssetRef<Template> original, SceneObject& parent)
    : SceneObjectPool(&original->Root(), &parent), original_(std::move(original)) {}

SceneObject* AssetPool::Lend(std::string_view id, const AssetLabels& labels) {
    const Ref<SceneObject> instance = Spawn();
    if (instance) instance->SetActive(true);
    if (!instance) return nullptr;
    if (IAssetCache* cached = instance->Get<IAssetCache>()) cached->BeginLoan(this, id, labels);
    return instance.Get();
}

void AssetPool::LendCopy(SceneObject& copy, const SceneObject& original) {
    const IAssetCache* source = original.Get<IAssetCache>();
    IAssetCache* cached = copy.Get<IAssetCache>();
    if (!source || !cached) return;
    if (source->pool_) source->pool_->CountAsLent(copy);
    cached->BeginLoan(source->pool_.Get(), source->ID(), source->Labels());
}

// Deactivates the instance before it joins the free ones, so that its own hooks can't receive it from the pool.
void AssetPool::TakeBack(SceneObject& instance) {
    const Ref<AssetPool> self = this;
    instance.SetActive(false);
    if (!self || instance.IsGone()) return;
    instance.SetParent(Parent(), Keep::LocalValues);
    Despawn(instance, IsClosed());
}

void AssetPool::TakeBackAll() {
    for (const Ref<SceneObject>& instance : std::vector(ActiveObjects())) {
        if (!ContainsActive(instance)) continue;  // it was returned together with an earlier one
        IAssetCache* cached = instance->Get<IAssetCache>();
        cached ? cached->EndLoan() : TakeBack(*instance);
    }
}

void AssetPool::Close() {
    Release();
    original_ = nullptr;
    isClosed_ = true;
}

}  // namespace tallivar
