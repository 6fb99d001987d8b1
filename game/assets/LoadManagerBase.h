#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/AssetSingleton.h"
#include "game/assets/AssetKey.h"
#include "game/assets/DemandAssetData.h"

namespace tallivar {

class SceneObject;

// Manages a kind of assets, such as the interface's templates, the icons or the sounds. It finds an asset by labels and id, remembers which
// objects need it, pools instances of templates, and warms templates up before a fight.
//
//     SceneObject* row = UILoadManager::instance()->CreateAsset("LogRow", this, "widgets");
//     row->SetParent(list, Keep::LocalValues);
//     row->Need<IAssetCache>().onDespawn.Raise();      // returns the object to its pool
//
// An empty id always gives null. A missing asset is logged once, and then gives null without another message.
class LoadManager : public Object {
public:
    // Where unused instances are kept, and where instances are created during a warm-up: far from everything that cameras show.
    static constexpr Vec3 WarmupHiddenWorldPosition{100000, 100000, 100000};

    LoadManager();
    ~LoadManager() override;

    // The names of the folders in which an asset is searched if a caller gives no labels.
    std::vector<std::string> labels;

    // The key under which an asset is stored, and the asset's entry. The entry is null if the asset hasn't been requested yet
    std::string AssetKey(std::string_view id, const AssetLabels& labels = {}) const;
    DemandAssetData* GetDemandAssetDataWithKey(std::string_view key) const;
    DemandAssetData* GetDemandAssetData(std::string_view id, const AssetLabels& labels = {}) const;

    // Request an asset, which stays loaded as long as `owner` exists. `Demand` returns its entry, `RegisterDemandAsset` the key for
    // cancelling the request
    DemandAssetData* Demand(std::string_view id, const Object* owner, const AssetLabels& labels = {}, bool isAysnc = false);
    std::string RegisterDemandAsset(std::string_view id, const Object* owner, const AssetLabels& labels = {}, bool isAysnc = false);
    // Loads an asset in the background. Without an owner, the manager itself keeps it loaded.
    virtual Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner = {}, AssetLabels labels = {});

    // Create an instance of a template. It is active, and below the parent of the manager's pools. If the manager has no pools, it is a
    // plain copy in the scene. While the asset is still being loaded in the background, `CreateAsset` returns null.
    SceneObject* CreateAsset(std::string_view id, const Object* owner, const AssetLabels& labels = {});
    virtual Task<Ref<SceneObject>> CreateAssetAsync(std::string id, Ref<const Object> owner, AssetLabels labels = {});
    // Copies an instance that is in use. The copy is at the root of the scene, and returns to the same pool.
    SceneObject& CopyObject(const SceneObject& instance);

    // Create instances invisibly and silently, and return them to the pool. The assets stay loaded until `ClearAsset`
    virtual Task<> WarmupAssetAsync(std::string id, AssetLabels labels = {}, Ref<SceneObject> parent = {});
    virtual Task<> WarmupAssetAsync(std::string id, int count, int maxPerFrame, AssetLabels labels = {}, Ref<SceneObject> parent = {});

    // Release assets and their pools: one whose last owner cancels its request, those whose owners no longer exist, or all. Instances in
    // use are destroyed when they are returned
    void CancellationDemandAsset(std::string_view key, const Object* owner);
    void ClearUnUseAsset();
    void ClearAsset();

    // End the use of all instances without raising `onDespawn`. `RecycleEntity` returns them to their pools, or destroys them if `destroy`
    // is set. `ClearAllCachePools` destroys them and the pools, and with `clearAsset` also releases the assets. Those that couldn't be
    // loaded are then tried again
    void RecycleEntity(bool destroy);
    void ClearAllCachePools(bool clearAsset);

    // The manager's pools, and the parent of their instances. The parent is kept when scenes are loaded, and is null until the first pool
    // is needed
    const std::vector<std::unique_ptr<AssetPool>>& AssetCache() const { return assetCache_; }
    SceneObject* CacheParent() const { return cacheParent_.Get(); }

    static void Describe(Fields<LoadManager>& f);

protected:
    // For subclasses: whether instances are pooled, how an asset is loaded, and what is done with each instance that a warm-up creates
    virtual bool NeedCache() const { return false; }
    virtual AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels);
    virtual void WarmupSpawnedAsset(SceneObject& instance) {}

    // Returns the keys that an asset must have in the catalogue to be found: the labels and the id.
    std::vector<std::string> CatalogueKeys(std::string_view id, const AssetLabels& labels) const;

private:
    struct WarmInstance;

    std::string Name() const;
    const std::string& ScratchKey(std::string_view id, const AssetLabels& labels) const;
    DemandAssetData* BeginLoading(std::string key, std::string_view id, const AssetLabels& labels, bool isAysnc);
    AssetPool& GetCache(DemandAssetData& entry);
    template <class Question>
    void ReleaseEntriesIf(Question unwanted);

    WarmInstance BeginWarmup(const std::string& id, const AssetLabels& labels, SceneObject* parent);
    void EndWarmups(std::vector<WarmInstance>& batch);
    Task<> WarmUp(std::string id, int count, int pauseAfter, AssetLabels labels, Ref<SceneObject> parent);

    std::map<std::string, std::unique_ptr<DemandAssetData>, std::less<>> assetDic_;
    std::set<std::string, std::less<>> failList_;
    std::vector<std::unique_ptr<AssetPool>> assetCache_;
    Ref<SceneObject> cacheParent_;
    mutable std::string scratchKey_;
};

// A load manager with a single instance, whose settings come from content/settings/T.json.
template <class T, class Manager = LoadManager>
class LoadManagerBase : public Manager, public AssetSingleton<T> {};

}  // namespace tallivar
