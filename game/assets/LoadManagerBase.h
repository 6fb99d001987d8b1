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

// The keeper of one family of assets: the interface's templates, the icons, the sounds. It finds an asset by labels and id, remembers
// who needs it, lends out instances from a pool for each template, and warms templates up before play.
//
//     SceneObject* row = UILoadManager::instance()->CreateAsset("LogRow", this, "widgets");
//     row->SetParent(list, Keep::LocalValues);
//     row->Need<IAssetCache>().onDespawn.Raise();      // back in its pool
//
// An empty id is none everywhere. What isn't in the catalogue is logged once and then is none without a word.
class LoadManager : public Object {
public:
    // Where the cache and the instances that are being warmed up stand.
    static constexpr Vec3 WarmupHiddenWorldPosition{100000, 100000, 100000};

    LoadManager();
    ~LoadManager() override;

    // Used where a caller names none.
    std::vector<std::string> labels;

    // Looking up what has been asked for already
    std::string AssetKey(std::string_view id, const AssetLabels& labels = {}) const;
    DemandAssetData* GetDemandAssetDataWithKey(std::string_view key) const;
    DemandAssetData* GetDemandAssetData(std::string_view id, const AssetLabels& labels = {}) const;

    // Asking for an asset. One answers its entry, the other the key to cancel the demand by
    DemandAssetData* Demand(std::string_view id, const Object* owner, const AssetLabels& labels = {}, bool isAysnc = false);
    std::string RegisterDemandAsset(std::string_view id, const Object* owner, const AssetLabels& labels = {}, bool isAysnc = false);
    // Without an owner the manager itself keeps it.
    virtual Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner = {}, AssetLabels labels = {});

    // An instance of a template: an active one below the cache's parent or, if the family keeps no pools, a plain copy in the scene.
    // While the same key still loads in the background, `CreateAsset` answers none.
    SceneObject* CreateAsset(std::string_view id, const Object* owner, const AssetLabels& labels = {});
    virtual Task<Ref<SceneObject>> CreateAssetAsync(std::string id, Ref<const Object> owner, AssetLabels labels = {});
    // The copy of an instance that is out, at the root of the scene. It comes back to the same pool.
    SceneObject& CopyObject(const SceneObject& instance);

    // Makes instances out of sight and hearing, and puts them back. What has been warmed up stays loaded until `ClearAsset`
    virtual Task<> WarmupAssetAsync(std::string id, AssetLabels labels = {}, Ref<SceneObject> parent = {});
    virtual Task<> WarmupAssetAsync(std::string id, int count, int maxPerFrame, AssetLabels labels = {}, Ref<SceneObject> parent = {});

    // Releasing assets. A pool goes with its asset; what is still out is destroyed on its way back
    void CancellationDemandAsset(std::string_view key, const Object* owner);
    void ClearUnUseAsset();
    void ClearAsset();

    // Taking in all that is out, without its `onDespawn`; and emptying the pools. With `clearAsset`, failed keys are tried again
    void RecycleEntity(bool destroy);
    void ClearAllCachePools(bool clearAsset);

    // The pools. Their parent survives scene loads, and is none until the first one is needed
    const std::vector<std::unique_ptr<AssetPool>>& AssetCache() const { return assetCache_; }
    SceneObject* CacheParent() const { return cacheParent_.Get(); }

    static void Describe(Fields<LoadManager>& f);

protected:
    // What a family may do its own way
    virtual bool NeedCache() const { return false; }
    virtual AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels);
    virtual void WarmupSpawnedAsset(SceneObject& instance) {}

    // What a file must match: the labels, then the id.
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

// A load manager of which the game has one, filled from content/settings/T.json.
template <class T, class Manager = LoadManager>
class LoadManagerBase : public Manager, public AssetSingleton<T> {};

}  // namespace tallivar
