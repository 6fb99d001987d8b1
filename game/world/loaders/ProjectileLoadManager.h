#pragma once

#include <string>
#include <string_view>

#include "game/run/warmup/MarkedTexts.h"
#include "game/world/loaders/PooledTemplateLoadManager.h"

namespace tallivar {

class ProjectileBase;

class ProjectileLoadManager : public LoadManagerBase<ProjectileLoadManager, PooledTemplateLoadManager> {
public:
    // Creates a projectile from its template. Returns null if there is no such template, or if it has no projectile.
    static ProjectileBase* CreateAssetProjectileBase(std::string_view id, const Object* owner);

    // Loads the template and its sounds. A warm-up alone doesn't load sounds.
    Task<Ref<DemandAssetData>> PreloadWithAudioAsync(std::string id, Ref<const Object> owner);

private:
    void WarmupSpawnedAsset(SceneObject& instance) override;
};

}  // namespace tallivar
