/*
 * Creates projectiles from pooled templates and prepares them ahead of use, on one path by loading
 * a template and then its sounds, on another by warming up the rendering of a spawned instance.
 * Creating and preloading both cut the id to its last segment, so that they ask for the same
 * template.
 */
#include "game/world/loaders/ProjectileLoadManager.h"

#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "game/assets/DemandAssetData.h"
#include "game/battle/hit/projectiles/ProjectileBase.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/effects/RenderWarmupUtility.h"

namespace tallivar {

REGISTER(ProjectileLoadManager);

ProjectileBase* ProjectileLoadManager::CreateAssetProjectileBase(std::string_view id, const Object* owner) {
    const SceneObject* object = instance() ? instance()->CreateAsset(LastSegment(id), owner) : nullptr;
    return object ? object->Get<ProjectileBase>() : nullptr;
}

Task<Ref<DemandAssetData>> ProjectileLoadManager::PreloadWithAudioAsync(std::string id, Ref<const Object> owner) {
    const Task<Ref<DemandAssetData>> loading = PreloadAssetAsync(std::string(LastSegment(id)), owner);
    co_await loading;
    // The sounds are read from the template, so this has to follow its loading. With a null entry
    // the audio step returns at once, and the caller gets the null.
    co_await PreloadAudioOf(loading.Result(), BattleRuntimeStats::RecordProjectileAudioWarmup);
    co_return loading.Result();
}

void ProjectileLoadManager::WarmupSpawnedAsset(SceneObject& instance) {
    ProjectileBase* projectile = instance.Get<ProjectileBase>();
    if (!projectile) return;
    projectile->PlayParticleSystems();
    RenderWarmupUtility::Warmup(&instance);
    projectile->StopParticleSystems(true);
}

}  // namespace tallivar
