#pragma once

#include <string_view>

#include "engine/assets/Template.h"
#include "game/Framework/pools/SceneObjectPool.h"
#include "game/assets/AssetKey.h"

namespace tallivar {

// A pool for the instances of a template. Instances that aren't in use are kept below the cache's parent.
class AssetPool : public SceneObjectPool<> {
public:
    AssetPool(AssetRef<Template> original, SceneObject& parent);
    // For copies of an object in a scene.
    AssetPool(const SceneObject& original, SceneObject& parent) : SceneObjectPool(&original, &parent) {}

    // Returns an active instance below the pool's parent. If it has an `IAssetCache`, raising `onDespawn` returns it to the pool.
    SceneObject* Lend(std::string_view id, const AssetLabels& labels);
    // Makes a copy of a lent instance belong to the same pool. If the original has no pool any more, the copy is destroyed when it is
    // returned.
    static void LendCopy(SceneObject& copy, const SceneObject& original);
    void TakeBack(SceneObject& instance);
    // Takes back all instances without calling the listeners of `onDespawn`.
    void TakeBackAll();

    // Called when the asset is released. Destroys the instances in the pool at once, and those in use when they are returned.
    void Close();
    bool IsClosed() const { return isClosed_; }
    const AssetRef<Template>& Original() const { return original_; }

private:
    AssetRef<Template> original_;
    bool isClosed_ = false;
};

}  // namespace tallivar
