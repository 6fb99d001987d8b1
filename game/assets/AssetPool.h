#pragma once

#include <string_view>

#include "engine/assets/Template.h"
#include "game/Framework/pools/SceneObjectPool.h"
#include "game/assets/AssetKey.h"

namespace tallivar {

// The instances of one loaded template: those that are out, and those that wait below the cache's parent.
class AssetPool : public SceneObjectPool<> {
public:
    AssetPool(AssetRef<Template> original, SceneObject& parent);
    // For copies of an object that stands in a scene.
    AssetPool(const SceneObject& original, SceneObject& parent) : SceneObjectPool(&original, &parent) {}

    // An active instance below the parent. If it is an `IAssetCache`, its `onDespawn` brings it back.
    SceneObject* Lend(std::string_view id, const AssetLabels& labels);
    // Counts the copy of a lent instance as lent too. If that one has no pool any more, the copy is destroyed on its way back.
    static void LendCopy(SceneObject& copy, const SceneObject& original);
    void TakeBack(SceneObject& instance);
    // Without telling those who listen to `onDespawn`.
    void TakeBackAll();

    // Its asset has been released: what waits is destroyed now, what is still out on its way back.
    void Close();
    bool IsClosed() const { return isClosed_; }
    const AssetRef<Template>& Original() const { return original_; }

private:
    AssetRef<Template> original_;
    bool isClosed_ = false;
};

}  // namespace tallivar
