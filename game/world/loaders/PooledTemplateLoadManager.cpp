/*
 * Finds templates by the last segment of an id, and loads the sounds of a template ahead of use.
 * The sounds are collected from the loaded template, so its entry has to be awaited before it is
 * passed to the audio step.
 */
#include "game/world/loaders/PooledTemplateLoadManager.h"

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "game/assets/DemandAssetData.h"
#include "game/common/Stopwatch.h"
#include "game/run/warmup/BattleAudioWarmup.h"
#include "game/world/loaders/GameplayRewardPrefabLoadManager.h"

namespace tallivar {

AssetLoad PooledTemplateLoadManager::LoadAsset(std::string_view id, const AssetLabels&) {
    // An id without a slash is used whole: rfind gives npos, and npos + 1 wraps to 0.
    return The<Assets>().Find<Template>(CatalogueKeys(LastSegment(id), {}));
}

Task<> PooledTemplateLoadManager::PreloadAudioOf(Ref<DemandAssetData> entry, void (*record)(int, std::int64_t)) {
    const AssetRef<Template> original = entry ? entry->AssetAs<Template>() : nullptr;
    if (!original) co_return;
    IdSet ids;
    BattleAudioWarmup::CollectAudioIdsFromGameObject(original->Root(), ids);

    const Stopwatch watch;
    const Task<int> loading = BattleAudioWarmup::PreloadNew(std::move(ids), &preloadedAudioIds_, *this);
    co_await loading;
    // A preload that found nothing new isn't recorded.
    if (loading.Result() > 0) record(loading.Result(), watch.ElapsedMs());
}

REGISTER(GameplayRewardPrefabLoadManager);

}  // namespace tallivar
