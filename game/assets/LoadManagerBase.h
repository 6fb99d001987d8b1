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
    // The position of the cache, and of instances during their warm-up.
    static constexpr Vec3 WarmupHiddenWorldPosition{100000, 100000, 100000};

    LoadManager();
    ~LoadManager() override;

    // The labels for callers that give none.
    std::vector<std::string> labels;

    // Existing requests
    std::string AssetKey(std::string_view id, const AssetLabels& labels = {}) const;
    DemandAssetData* GetDemandAssetDataWithKey(std::string_view key) const;
    DemandAssetData* GetDemandAssetData(std::string_view id, const AssetLabels& labels = {}) const;

    // Requesting an asset. `Demand` returns its entry, `RegisterDemandAsset` the key for cancelling the request
    DemandAssetData* Demand(std::string_view id, const Object* owner, const AssetLabels& labels = {}, bool isAysnc = false);
    std::string RegisterDemandAsset(std::string_view id, const Object* owner, const AssetLabels& labels = {}, bool isAysnc = false);
    // Without an owner, the manager itself keeps the asset loaded.
    virtual Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner = {}, AssetLabels labels = {});

    // Create an instance of a template. It is active and below the cache's parent, or a plain copy in the scene if the manager has no
    // pools. While the asset is still being loaded in the background, `CreateAsset` returns null.
    SceneObject* CreateAsset(std::string_view id, const Object* owner, const AssetLabels& labels = {});
    virtual Task<Ref<SceneObject>> CreateAssetAsync(std::string id, Ref<const Object> owner, AssetLabels labels = {});
    // Copies an instance that is in use. The copy is at the root of the scene, and returns to the same pool.
    SceneObject& CopyObject(const SceneObject& instance);

    // Create instances invisibly and silently, and return them to the pool. The assets stay loaded until `ClearAsset`
    virtual Task<> WarmupAssetAsync(std::string id, AssetLabels labels = {}, Ref<SceneObject> parent = {});
    virtual Task<> WarmupAssetAsync(std::string id, int count, int maxPerFrame, AssetLabels labels = {}, Ref<SceneObject> parent = {});

    // Releasing assets and their pools. Instances in use are destroyed when they are returned
    void CancellationDemandAsset(std::string_view key, const Object* owner);
    void ClearUnUseAsset();
    void ClearAsset();

    // Returning all instances to their pools without their `onDespawn`, and emptying the pools. With `clearAsset`, failed assets are tried
    // again
    void RecycleEntity(bool destroy);
    void ClearAllCachePools(bool clearAsset);

    // The pools. Their parent is kept when scenes are loaded, and is null until the first pool is needed
    const std::vector<std::unique_ptr<AssetPool>>& AssetCache() const { return assetCache_; }
    SceneObject* CacheParent() const { return cacheParent_.Get(); }

    static void Describe(Fields<LoadManager>& f);

protected:
    // Customisation by subclasses
    virtual bool NeedCache() const { return false; }
    virtual AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels);
    virtual void WarmupSpawnedAsset(SceneObject& instance) {}

    // Returns the keys that a file must match: the labels and the id.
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
