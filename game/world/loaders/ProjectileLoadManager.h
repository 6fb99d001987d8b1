#pragma once

#include <string>
#include <string_view>

#include "game/run/warmup/MarkedTexts.h"
#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

class ProjectileBase;

// Pooled projectiles.
class ProjectileLoadManager : public LoadManagerBase<ProjectileLoadManager, PooledTemplateLoadManager> {
public:
    // Null if there is no such template, or no projectile on it.
    static ProjectileBase* CreateAssetProjectileBase(std::string_view id, const Object* owner);

    // Loads the template and its sounds. A warm-up alone loads no sounds.
    Task<Ref<DemandAssetData>> PreloadWithAudioAsync(std::string id, Ref<const Object> owner);

private:
    void WarmupSpawnedAsset(SceneObject& instance) override;
};

}  // namespace tallivar
