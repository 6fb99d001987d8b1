#pragma once

#include <string>
#include <string_view>

#include "game/assets/LoadManagerBase.h"
#include "game/presentation/effects/FXBase.h"

namespace tallivar {

// Loads and pools the effects in content/templates/effects. An id may be a path; its last part is the template's name.
class FXManager : public LoadManagerBase<FXManager> {
public:
    std::string groupName;

    // Returns an effect that isn't playing yet. The caller starts it with `Release`. Its template stays loaded as long as `owner` exists.
    // Null for an empty or unknown id, and for a template that isn't an effect.
    static FXBase* CreateAssetFX(std::string_view id, const Object* owner);
    // Plays an effect once. Does nothing for an empty id. The manager keeps the template loaded.
    static void Play(std::string_view id, Vec3 position, Vec3 scale = Vec3(1), Quat rotation = {}) {
        if (FXBase* effect = CreateAssetFX(id, instance())) effect->Release(position, scale, rotation);
    }

    using LoadManager::WarmupAssetAsync;
    Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner = {}, AssetLabels labels = {}) override;
    Task<> WarmupAssetAsync(std::string id, AssetLabels labels = {}, Ref<SceneObject> parent = {}) override;

    static void Describe(Fields<FXManager>& f);

private:
    bool NeedCache() const override { return true; }
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
    void WarmupSpawnedAsset(SceneObject& instance) override;
};

}  // namespace tallivar
