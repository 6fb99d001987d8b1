#pragma once

#include <string_view>

#include "engine/assets/Template.h"
#include "game/Framework/pools/SceneObjectPool.h"
#include "game/assets/AssetKey.h"

namespace tallivar {

// A pool for the instances of a template. Instances that aren't in use are kept below the pool's parent in the scene.
class AssetPool : public SceneObjectPool<> {
public:
    AssetPool(AssetRef<Template> original, SceneObject& parent);
    // Creates a pool for copies of an object in a scene, instead of a template.
    AssetPool(const SceneObject& original, SceneObject& parent) : SceneObjectPool(&original, &parent) {}

    // Takes an instance from the pool, or creates one. It is active and below the pool's parent. If it has an `IAssetCache`, raising
    // `onDespawn` returns it to the pool.
    SceneObject* Lend(std::string_view id, const AssetLabels& labels);
    // Makes a copy of an instance belong to the same pool as the original. If that has no pool any more, the copy is destroyed when it is
    // returned.
    static void LendCopy(SceneObject& copy, const SceneObject& original);
    void TakeBack(SceneObject& instance);
    // Returns all instances to the pool, without calling the listeners of `onDespawn`.
    void TakeBackAll();

    // Called when the asset is released. Unused instances are destroyed at once, those in use when they are returned.
    void Close();
    bool IsClosed() const { return isClosed_; }
    const AssetRef<Template>& Original() const { return original_; }

private:
    AssetRef<Template> original_;
    bool isClosed_ = false;
};

}  // namespace tallivar
