/*
 * Turns an id and labels into a key, and keeps one entry per key with the asset and its owners.
 * Requests meet in `Demand`, which finds the entry or starts the load; preloading, creating and
 * warming up build on it. With pooling, the first instance of an entry creates its pool. The pool
 * belongs to `assetCache_`, and the entry only refers to it, so an entry can be released while its
 * closed pool waits for instances that are still in use.
 */
#include "game/assets/LoadManagerBase.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/TypeName.h"
#include "engine/core/scene/Copy.h"
#include "engine/core/scene/Scenes.h"
#include "engine/physics/Body.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/assets/AssetPool.h"
#include "game/assets/IAssetCache.h"
#include "game/assets/WarmupSuppressScope.h"
#include "game/devtools/stats/BattleRuntimeStats.h"

namespace tallivar {
namespace {

struct WarnedSyncLoadKeys : std::set<std::string> {};

// Loading synchronously delays the fight. It means that the asset is missing in the warm-up.
void WarnIfSynchronousLoadInBattle(const std::string& key) {
    // The key is only inserted while a fight is running, so an earlier load outside a fight
    // doesn't use up the warning. Repeated loads of a key are neither logged nor counted.
    if (!BattleFlags::Now().isRunning || !The<WarnedSyncLoadKeys>().insert(key).second) return;
    BattleRuntimeStats::RecordSyncLoadWarning();
    // An asset was loaded inside the call during a fight: add it to the warm-up.
    Log::Warning("[LoadManager] 战斗运行中发生同步资源加载：{0}。请将资源加入战斗预热清单。", key);
}

}  // namespace

LoadManager::LoadManager() = default;
LoadManager::~LoadManager() = default;

void LoadManager::Describe(Fields<LoadManager>& f) { f("labels", &LoadManager::labels); }

std::string LoadManager::Name() const { return std::string(NameOf(typeid(*this))); }

// ---- Keys and entries

const std::string& LoadManager::ScratchKey(std::string_view id, const AssetLabels& asked) const {
    // All keys are written into one buffer, so the returned reference holds this key only until
    // the next call. Copy it, as `AssetKey` does, if it is needed for longer. An empty list in
    // `asked` counts as given, and isn't replaced by the manager's labels.
    LoadManagerAssetKeyUtility::Build(id, asked ? *asked : labels, scratchKey_);
    return scratchKey_;
}

std::string LoadManager::AssetKey(std::string_view id, const AssetLabels& asked) const { return ScratchKey(id, asked); }

DemandAssetData* LoadManager::GetDemandAssetDataWithKey(std::string_view key) const {
    const auto found = assetDic_.find(key);
    return found == assetDic_.end() ? nullptr : found->second.get();
}

DemandAssetData* LoadManager::GetDemandAssetData(std::string_view id, const AssetLabels& asked) const {
    return GetDemandAssetDataWithKey(ScratchKey(id, asked));
}

// ---- Loading

std::vector<std::string> LoadManager::CatalogueKeys(std::string_view id, const AssetLabels& asked) const {
    // The choice between the given and the manager's labels must match the one in `ScratchKey`.
    // Otherwise an asset would be stored under labels with which it wasn't searched.
    std::vector<std::string> keys = asked.value_or(labels);
    keys.emplace_back(id);
    return keys;
}

AssetLoad LoadManager::LoadAsset(std::string_view id, const AssetLabels& asked) { return The<Assets>().Find(CatalogueKeys(id, asked)); }

DemandAssetData* LoadManager::BeginLoading(std::string key, std::string_view id, const AssetLabels& asked, bool isAysnc) {
    AssetLoad load = LoadAsset(id, asked);
    // Only a failure that is known at once is remembered, which keeps `Demand` from searching
    // again. A load that fails later keeps its entry, whose asset is then null.
    if (load.Failed()) {
        Log::Warning("{0}加载资源{1}失败", Name(), id);  // the asset can't be loaded
        failList_.insert(std::move(key));
        return nullptr;
    }
    if (!isAysnc) WarnIfSynchronousLoadInBattle(key);
    // Unless `isAysnc` is set, the constructor waits for the load, so the entry is complete when
    // it enters the map.
    auto entry = std::make_unique<DemandAssetData>(std::move(load), isAysnc);
    return assetDic_.try_emplace(std::move(key), std::move(entry)).first->second.get();
}

DemandAssetData* LoadManager::Demand(std::string_view id, const Object* owner, const AssetLabels& asked, bool isAysnc) {
    if (id.empty()) return nullptr;
    // This refers to the shared buffer. `BeginLoading` takes its own copy, so building other keys
    // during the load does no harm.
    const std::string& key = ScratchKey(id, asked);
    DemandAssetData* entry = GetDemandAssetDataWithKey(key);
    if (!entry && !failList_.contains(key)) entry = BeginLoading(key, id, asked, isAysnc);
    // A later request joins the entry whatever its `isAysnc` says. A synchronous one therefore
    // doesn't wait for a background load that is already running.
    if (entry) entry->AddOwner(owner);
    return entry;
}

std::string LoadManager::RegisterDemandAsset(std::string_view id, const Object* owner, const AssetLabels& asked, bool isAysnc) {
    Demand(id, owner, asked, isAysnc);
    // The key is also returned if the load failed. Cancelling it then finds no entry and changes
    // nothing.
    return id.empty() ? "" : AssetKey(id, asked);
}

Task<Ref<DemandAssetData>> LoadManager::PreloadAssetAsync(std::string id, Ref<const Object> owner, AssetLabels asked) {
    // The entry may be released during the wait. The `Ref` then becomes null, which ends the loop
    // and gives a null result. With the manager as owner, `ClearUnUseAsset` keeps the asset.
    const Ref<DemandAssetData> entry = Demand(id, owner ? owner.Get() : this, asked, true);
    while (entry && !entry->AsyncHandle().Done()) co_await NextFrame();
    co_return entry;
}

// ---- Instances

AssetPool& LoadManager::GetCache(DemandAssetData& entry) {
    // The parent may have been destroyed since the last call. `UpdateParent` below then gives the
    // new one to a pool that was created with the old one.
    if (!cacheParent_) {
        cacheParent_ = SceneObject::Make("Cache-" + Name());
        cacheParent_->SetPosition(WarmupHiddenWorldPosition);
        Scenes::Keep(*cacheParent_);
    }
    // An entry can outlive its pool, because `ClearAllCachePools(false)` destroys the pools but
    // keeps the assets. The next instance then gets a new pool.
    if (!entry.pool_) entry.pool_ = assetCache_.emplace_back(std::make_unique<AssetPool>(entry.AssetAs<Template>(), *cacheParent_)).get();
    entry.pool_->UpdateParent(cacheParent_.Get());
    return *entry.pool_;
}

SceneObject* LoadManager::CreateAsset(std::string_view id, const Object* owner, const AssetLabels& asked) {
    DemandAssetData* entry = Demand(id, owner, asked);
    const AssetRef<Template> original = entry ? entry->AssetAs<Template>() : nullptr;
    if (!original) return nullptr;
    if (!NeedCache()) return &original->Copy();

    // An object below the cache's distant parent has a precision of only 8 mm, a third of a slow creature's step.
    SceneObject* instance = GetCache(*entry).Lend(id, asked);
    if (instance && instance->Get<Body>()) instance->SetParent(nullptr);
    return instance;
}

Task<Ref<SceneObject>> LoadManager::CreateAssetAsync(std::string id, Ref<const Object> owner, AssetLabels asked) {
    const Task<Ref<DemandAssetData>> loading = PreloadAssetAsync(id, owner, asked);
    co_await loading;
    // The entry is finished by now, so the synchronous request in `CreateAsset` has nothing to
    // wait for.
    co_return loading.Result() ? CreateAsset(id, owner.Get(), asked) : nullptr;
}

SceneObject& LoadManager::CopyObject(const SceneObject& instance) {
    SceneObject& copy = Copy(instance);
    if (NeedCache()) {
        copy.SetActive(true);
        // Counts the copy as lent by the original's pool, and starts a loan of its own with the
        // same id and labels.
        AssetPool::LendCopy(copy, instance);
    }
    return copy;
}

// ---- Warming up

struct LoadManager::WarmInstance {
    // An instance between its creation and its return. Its scope lasts as long as this struct, so
    // it also covers the frames in which the warm-up pauses.
    Ref<SceneObject> object;
    Ref<AssetPool> pool;
    WarmupSuppressScope silence;
};

Task<> LoadManager::WarmupAssetAsync(std::string id, AssetLabels asked, Ref<SceneObject> parent) {
    // A count of 1 is never a multiple of this, so the instance is returned without a pause.
    constexpr int never = std::numeric_limits<int>::max();
    return WarmUp(std::move(id), 1, never, std::move(asked), parent);
}

Task<> LoadManager::WarmupAssetAsync(std::string id, int count, int maxPerFrame, AssetLabels asked, Ref<SceneObject> parent) {
    if (count < 1) return {};
    // With a count of 5 and 2 per frame, the pauses follow the second and fourth instance. With 0
    // per frame, the only pause follows the fifth.
    return WarmUp(std::move(id), count, maxPerFrame < 1 ? count : maxPerFrame, std::move(asked), parent);
}

// The pooled instances are all returned at the end, so that the pool contains this number afterwards.
Task<> LoadManager::WarmUp(std::string id, int count, int pauseAfter, AssetLabels asked, Ref<SceneObject> parent) {
    const Task<Ref<DemandAssetData>> loading = PreloadAssetAsync(id, this, asked);
    co_await loading;
    if (!loading.Result() || !loading.Result()->AssetAs<Template>()) co_return;

    std::vector<WarmInstance> batch;
    try {
        for (int made = 1; made <= count; ++made) {
            batch.push_back(BeginWarmup(id, asked, parent.Get()));
            if (const Ref<SceneObject> instance = batch.back().object) {
                // This scope ends before the pause below, so it isn't held across frames.
                const WarmupSuppressScope silence;
                WarmupSpawnedAsset(*instance);
            }
            // Without pools there is nothing to fill, so each copy is destroyed before the next is
            // made.
            if (!NeedCache()) EndWarmups(batch);
            if (made % pauseAfter == 0) co_await NextFrame();
        }
    } catch (...) {
        // The subclass's hook may throw. Without this, the instances made so far would stay lent.
        EndWarmups(batch);
        throw;
    }
    EndWarmups(batch);
}

LoadManager::WarmInstance LoadManager::BeginWarmup(const std::string& id, const AssetLabels& asked, SceneObject* parent) {
    const WarmupSuppressScope silence;
    const Ref<SceneObject> instance = CreateAsset(id, this, asked);
    // The parent is set before the position, because keeping the local values under a new parent
    // could move the instance away from the hidden place.
    if (instance && parent) instance->SetParent(parent, Keep::LocalValues);
    if (instance) instance->SetPosition(WarmupHiddenWorldPosition);
    if (instance) instance->SetActive(true);
    // Looked up only now, because `CreateAsset` creates the pool on first use. Without pooling it
    // is null, which tells `EndWarmups` to destroy the copy.
    const DemandAssetData* entry = GetDemandAssetData(id, asked);
    return {instance, entry ? entry->pool_ : nullptr, instance ? WarmupSuppressScope(instance.Get()) : WarmupSuppressScope::Closed()};
}

void LoadManager::EndWarmups(std::vector<WarmInstance>& batch) {
    for (const WarmInstance& warm : batch) {
        // Creation may have failed, or the object may have been destroyed during a pause.
        if (!warm.object) continue;
        if (!warm.pool) {
            DestroyNow(warm.object);
        } else if (const IAssetCache* cached = warm.object->Get<IAssetCache>()) {
            cached->onDespawn.Raise();
        } else {
            warm.pool->TakeBack(*warm.object);
        }
    }
    // Ends the scopes only after all instances are back, so that they also cover the hooks that
    // run on return.
    batch.clear();
}

// ---- Releasing

template <class Question>
void LoadManager::ReleaseEntriesIf(Question unwanted) {
    std::erase_if(assetDic_, [&](const auto& keyAndEntry) {
        const DemandAssetData& entry = *keyAndEntry.second;
        if (!unwanted(entry)) return false;
        // The pool is closed before the entry goes, because the entry holds the link from the
        // asset to its pool.
        if (entry.pool_) entry.pool_->Close();
        return true;
    });
    // A closed pool is kept while instances are in use, so that they can still be taken back.
    std::erase_if(assetCache_, [](const std::unique_ptr<AssetPool>& pool) { return pool->IsClosed() && pool->ActiveCount() == 0; });
}

void LoadManager::CancellationDemandAsset(std::string_view key, const Object* owner) {
    DemandAssetData* entry = GetDemandAssetDataWithKey(key);
    if (!entry) return;
    // `AddOwner` lists an owner once, so one cancellation withdraws all its requests for this
    // asset.
    std::erase(entry->demandList_, Ref(owner));
    if (entry->demandList_.empty()) ReleaseEntriesIf([&](const DemandAssetData& other) { return &other == entry; });
}

void LoadManager::ClearUnUseAsset() {
    ReleaseEntriesIf([](const DemandAssetData& entry) { return !entry.HasLivingOwner(); });
}

void LoadManager::ClearAsset() {
    ReleaseEntriesIf([](const DemandAssetData&) { return true; });
}

void LoadManager::RecycleEntity(bool destroy) {
    // Closed pools are included. Their instances are destroyed on return even if `destroy` is
    // false.
    for (const std::unique_ptr<AssetPool>& pool : assetCache_) destroy ? pool->DespawnAllActiveObjects(true) : pool->TakeBackAll();
}

void LoadManager::ClearAllCachePools(bool clearAsset) {
    // Instances in use must go first, while the pools that track them still exist. The parent
    // itself stays for later pools.
    RecycleEntity(true);
    for (const std::unique_ptr<AssetPool>& pool : assetCache_) pool->Close();
    assetCache_.clear();
    if (cacheParent_) {
        for (SceneObject* child : cacheParent_->Children()) Destroy(child);
    }
    if (clearAsset) {
        ClearAsset();
        failList_.clear();
    }
}

}  // namespace tallivar
