/*
 * Collects sound ids from marked texts in scenes, objects and value graphs, and preloads them. A
 * scan of the scenes is costly, so its result is shared by all callers until a scene is loaded.
 * The preloads take the collected set and either skip what the owner already has or hand
 * everything to the audio system.
 */
#include "game/run/warmup/BattleAudioWarmup.h"

#include <optional>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/common/Marks.h"
#include "game/common/Stopwatch.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

namespace {

// The result of the last scan, until another scene is loaded.
struct SceneAudioCache : Object {
    SceneAudioCache() {
        // Only the ids are dropped. `hasWarned` stays, so the warning isn't repeated for each new
        // scene.
        Scenes::OnLoaded().Add(this, [this] { ids.reset(); });
    }

    std::optional<IdSet> ids;
    bool hasWarned = false;
};

IdSet ScanScenes() {
    IdSet ids, materials;
    for (const SceneObject* root : Scenes::Roots()) {
        CollectMarkedTexts(*root, AudioId, ids);
        CollectMarkedTexts(*root, AudioMaterialId, materials);
    }
    // Materials can be turned into ids only by the audio system, so without it just the directly
    // marked ids are returned.
    if (!Visitor::Audio()) return ids;
    for (auto one = materials.begin(); one != materials.end(); ++one) {
        // Starts at `one` itself, because two objects of the same material can touch. Three
        // materials give six pairs, each asked in one order.
        for (auto other = one; other != materials.end(); ++other) {
            const std::string_view id = Visitor::Audio()->RawGetter().GetAudioIdByMaterials({*one, *other});
            if (!id.empty()) ids.emplace(id);
        }
    }
    return ids;
}

}  // namespace

void BattleAudioWarmup::CollectAudioIdsFromGameObject(const SceneObject& root, IdSet& ids) { CollectMarkedTexts(root, AudioId, ids); }

void BattleAudioWarmup::CollectAudioIdsFromObjectGraph(ValueView root, IdSet& ids) { CollectMarkedTexts(root, AudioId, ids); }

void BattleAudioWarmup::CollectSceneAudioIds(IdSet& ids, std::string_view context) {
    const Stopwatch watch;
    SceneAudioCache& cache = The<SceneAudioCache>();
    // Taken before the scan fills the cache, so that the statistics can tell a reused result from
    // a new one. An empty result counts as a hit too.
    const bool isHit = cache.ids.has_value();
    if (!isHit && BattleFlags::Now().isRunning) {
        // The whole scene must not be scanned while the run is running. The sounds belong in the warm-up of loading, room or character.
        constexpr std::string_view refusal =
            "[BattleAudioWarmup] 战斗 Running 阶段禁止全场景音频扫描：{0}。请将音频加入 Loading/房间/角色预热清单。";
        if (!std::exchange(cache.hasWarned, true)) Log::Warning(refusal, context);
        return;
    }
    if (!isHit) cache.ids = ScanScenes();
    ids.insert(cache.ids->begin(), cache.ids->end());
    BattleRuntimeStats::RecordSceneAudioScan(isHit, static_cast<int>(cache.ids->size()), watch.ElapsedMs());
}

Task<int> BattleAudioWarmup::PreloadNew(IdSet ids, IdSet* loaded, const Object& owner) {
    std::erase_if(ids, [&](const std::string& id) { return loaded->contains(id); });
    if (!Visitor::Audio()) co_return 0;

    // Loads all sounds at the same time. One after the other, each file would take a frame.
    std::vector<Task<>> loads;
    // The ids stay in this coroutine's own copy of the set, which lives until all loads have
    // ended.
    for (const std::string& id : ids) loads.push_back(Visitor::Audio()->RawGetter().PreloadAudioByIdAsync(id, &owner));
    try {
        for (const Task<>& load : loads) co_await load;
        // Reached only if every load succeeded. After one failure none is recorded, so a later
        // call requests them all again.
        loaded->insert(ids.begin(), ids.end());
    } catch (...) {
        Log::Caught("the preload of sounds");
    }
    co_return static_cast<int>(ids.size());
}

Task<> BattleAudioWarmup::WarmupSceneAudioAsync(Ref<const Object> owner, std::function<void(float)> onProgress) {
    IdSet ids;
    // Runs within the call, not in the returned task, so the scenes and the state of the run are
    // those at the time of the call.
    CollectSceneAudioIds(ids, "WarmupSceneAudioAsync");
    return Visitor::Audio()->RawGetter().PreloadAudioByIdsAsync({ids.begin(), ids.end()}, owner, std::move(onProgress));
}

}  // namespace tallivar
