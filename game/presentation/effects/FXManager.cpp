/*
 * Turns an effect id into an effect that is ready to start. Preloading, warming up and loading
 * each cut the id down to its last segment first, so a path and a bare name lead to the same
 * template. CreateAssetFX takes an object from the base class, initialises the effect on its root
 * and hands it over unplayed. Objects spawned for a warm-up go through WarmupSpawnedAsset instead,
 * which leaves them reset.
 */
#include "game/presentation/effects/FXManager.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/assets/AssetPool.h"
#include "game/presentation/effects/RenderWarmupUtility.h"

namespace tallivar {
namespace {

// Without a slash, rfind returns npos, and npos + 1 wraps round to 0, so a bare name comes back
// whole. "fire/big/spark" gives "spark"; an id that ends in a slash gives an empty string.
std::string LastSegmentOf(std::string_view id) { return std::string(id.substr(id.rfind('/') + 1)); }

}  // namespace

void FXManager::Describe(Fields<FXManager>& f) {
    f.Base<LoadManager>();
    f("groupName", &FXManager::groupName);
}
REGISTER(FXManager);

FXBase* FXManager::CreateAssetFX(std::string_view id, const Object* owner) {
    FXManager* manager = instance();
    SceneObject* object = manager ? manager->CreateAsset(id, owner) : nullptr;
    if (!object) return nullptr;

    FXBase* effect = object->Get<FXBase>();
    if (effect) {
        effect->Init();
        return effect;
    }
    Log::WarningOnce("The template \"{0}\" has no effect component on its root", id);
    // The object is already out at this point. It goes back to the pool that lists it as active,
    // because the caller gets null and couldn't return it.
    for (const std::unique_ptr<AssetPool>& pool : manager->AssetCache()) {
        if (pool->ContainsActive(object)) pool->TakeBack(*object);
    }
    return nullptr;
}

Task<Ref<DemandAssetData>> FXManager::PreloadAssetAsync(std::string id, Ref<const Object> owner, AssetLabels asked) {
    return LoadManager::PreloadAssetAsync(LastSegmentOf(id), owner, std::move(asked));
}

Task<> FXManager::WarmupAssetAsync(std::string id, AssetLabels asked, Ref<SceneObject> parent) {
    return LoadManager::WarmupAssetAsync(LastSegmentOf(id), std::move(asked), parent);
}

AssetLoad FXManager::LoadAsset(std::string_view id, const AssetLabels& asked) {
    return The<Assets>().Find<Template>(CatalogueKeys(LastSegmentOf(id), asked));
}

void FXManager::WarmupSpawnedAsset(SceneObject& instance) {
    FXBase* effect = instance.Get<FXBase>();
    if (!effect) return;
    effect->Init();
    RenderWarmupUtility::Warmup(&instance);
    effect->ResetFX();
}

}  // namespace tallivar
