/*
 * Turns the ids that a run refers to into loaded templates, sounds and pooled instances. Ids are
 * collected in buckets by quality; the lowest bucket is awaited, and the others go into a queue
 * that works through one bucket at a time. `WarmupBucketAsync` empties a bucket while the
 * templates it loads add more ids to it, and `prepared_` keeps an id from being handled twice.
 * Each coroutine remembers the `version_` it began with and compares it after waiting, so `Forget`
 * stops old work just by raising the number. Creatures of a plan take their own path, because
 * their pools need different sizes.
 */
#include "game/run/warmup/RunWarmups.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/Visitor.h"
#include "game/assets/DemandAssetData.h"
#include "game/assets/WarmupSuppressScope.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/rules/AffixesEffectDataManager.h"
#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/common/Logger.h"
#include "game/common/Stopwatch.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/config/settings/BattleSettings.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/presentation/effects/FXManager.h"
#include "game/presentation/effects/RenderWarmupUtility.h"
#include "game/run/warmup/BattleAudioWarmup.h"
#include "game/run/warmup/NamedByCode.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/world/loaders/ProjectileLoadManager.h"
#include "game/world/loaders/RoleLoadManager.h"
#include "game/world/loaders/SkillEntityLoadManager.h"

namespace tallivar {

namespace {

constexpr int blockingQuality = 1, projectilesPerFrame = 4, creaturesPerFrame = 2, summonsKeptReady = 6;
constexpr float enemyCacheRate = 0.1f;

bool IsUsableModule(const EnhanceTemplateVO& row) {
    return row.id > 0 && row.slotType == EnhanceSlotType::module && EnhanceUnlockManager::Instance()->IsUsable(row.id);
}

using IdKind = IdSet WarmupBucket::*;

// An id that hasn't been prepared yet. `TakeFrom` moves it from the bucket to the prepared ones.
struct NewId {
    // Looks at the kinds in this order on each call, so a creature that was named a moment ago
    // comes before the projectiles still waiting. Sounds aren't among them, because they are
    // preloaded together at the end.
    static std::optional<NewId> TakeFrom(WarmupBucket& bucket, WarmupBucket& prepared) {
        for (const IdKind kind : {&WarmupBucket::creatures, &WarmupBucket::clones, &WarmupBucket::skillEntities, &WarmupBucket::projectiles,
                                  &WarmupBucket::effects}) {
            while (!(bucket.*kind).empty()) {
                std::string id = std::move((bucket.*kind).extract((bucket.*kind).begin()).value());
                // The id counts as prepared before its loading starts. If a creature names a
                // projectile that names the creature again, the second mention is dropped here and
                // the loop ends.
                if ((prepared.*kind).insert(id).second) return NewId{kind, std::move(id)};
            }
        }
        return std::nullopt;
    }

    IdKind kind;
    std::string id;
};

void AddWhatItNames(WarmupBucket& bucket, const DemandAssetData* entry) {
    // Adds nothing if there is no entry or if its asset isn't a template.
    if (const AssetRef<Template> original = entry ? entry->AssetAs<Template>() : nullptr) bucket.Add(original->Root());
}

// Returns the creatures that this one summons. They may not be in any wave table, and several can appear at once.
IdSet SummonsOf(const std::string& creature) {
    // Reads the template of the creature, so that must have been loaded before. Only direct
    // summons are returned, not those that a summon calls in turn.
    RoleLoadManager& roles = *RoleLoadManager::instance();
    WarmupBucket named;
    AddWhatItNames(named, roles.GetDemandAssetData(creature, std::string_view(roles.enemyGroup)));
    return std::move(named.creatures);
}

// Returns the assets to prepare, by quality. The loading view waits for the lowest quality.
std::map<int, WarmupBucket> BucketsByQuality() {
    std::map<int, WarmupBucket> buckets;
    // Creates this bucket even if nothing is put into it, which the caller relies on when it
    // extracts it. The reference stays valid while other qualities are added, because a map
    // doesn't move its elements.
    WarmupBucket& blocking = buckets[blockingQuality];
    for (const SceneObject* root : Scenes::Roots()) blocking.Add(*root);
    const FXPairConfigSetting& hitEffects = *FXPairConfigSetting::instance();
    if (!hitEffects.hitExtraFXID.empty()) blocking.effects.insert(hitEffects.hitExtraFXID);
    for (const PairInfo<std::string>& pair : hitEffects.pairList) blocking.effects.insert(pair.obj);
    for (const int ruleId : AffixesEffectDataManager::instance()->heroRules) blocking.AddRule(ruleId);
    for (const EnhanceTemplateVO* row : EnhanceTemplateCfg::Instance().ConfigList()) {
        // A module of quality 0 goes into bucket 1, and one of quality 3 into bucket 3.
        if (IsUsableModule(*row)) buckets[std::max(row->quality, blockingQuality)].AddEnhancement(row->id);
    }
    return buckets;
}

IdSet SoundsOfRules() {
    IdSet ids;
    // Covers all rules in the list, whereas the blocking bucket only gets the rules of the hero.
    for (const auto& [id, rule] : AffixesEffectDataManager::instance()->TriggerList()) {
        BattleAudioWarmup::CollectAudioIdsFromObjectGraph(ViewOf(*rule), ids);
    }
    return ids;
}

}  // namespace

void RunWarmups::Forget() {
    // Coroutines that are still waiting hold the old number and stop at their next comparison.
    ++version_;
    preparedPlanId_ = 0;
    // Only the set of sounds survives. The other sets become empty, so the next run fills its
    // pools again.
    prepared_ = {.sounds = std::move(prepared_.sounds)};
}

Task<> RunWarmups::WarmupBattleRuntimeAssetsAsync() {
    const int version = version_;
    std::map<int, WarmupBucket> buckets = BucketsByQuality();
    // Takes the bucket out of the map, so that only the better qualities are left for the
    // background.
    WarmupBucket blocking = std::move(buckets.extract(blockingQuality).mapped());
    BattleAudioWarmup::CollectSceneAudioIds(blocking.sounds, "WarmupBattleRuntimeAssetsAsync");
    blocking.sounds.merge(SoundsNamedByCode());

    const Stopwatch watch;
    const Task<int> ruleSounds = BattleAudioWarmup::PreloadNew(SoundsOfRules(), &prepared_.sounds, *this);
    co_await ruleSounds;
    BattleRuntimeStats::RecordConfigAudioWarmup(ruleSounds.Result(), watch.ElapsedMs());

    CompileShaders();
    co_await PreloadTemplatesNamedByCode();
    co_await WarmupBucketAsync(std::move(blocking), BlockingProjectileWarmupCount, version);
    // `RunAfter` reads the version anew. Without this check, the buckets of a run that has been
    // left would be queued as work of the next one.
    if (version != version_) co_return;
    // The map is sorted, so quality 2 is queued before quality 3. The returned tasks aren't
    // awaited, which lets the loading view finish.
    for (auto& [quality, bucket] : buckets) QueueSupplementWarmup(std::move(bucket), BackgroundProjectileWarmupCount);
}

// Prepares everything in the bucket. What a template names is added to the bucket.
Task<> RunWarmups::WarmupBucketAsync(WarmupBucket bucket, int projectileCount, int version) {
    ProjectileLoadManager& projectiles = *ProjectileLoadManager::instance();
    SkillEntityLoadManager& entities = *SkillEntityLoadManager::instance();
    RoleLoadManager& roles = *RoleLoadManager::instance();

    std::vector<NewId> failed;
    while (version == version_) {
        const std::optional<NewId> next = NewId::TakeFrom(bucket, prepared_);
        if (!next) break;
        const auto& [kind, id] = *next;
        try {
            if (kind == &WarmupBucket::creatures || kind == &WarmupBucket::clones) {
                // Clones and enemies are loaded from different groups, and the same group is
                // needed again below to find the entry.
                const std::string& group = kind == &WarmupBucket::clones ? roles.roleGroup : roles.enemyGroup;
                co_await CacheRoleAsync(id, group, 1, version);
                AddWhatItNames(bucket, roles.GetDemandAssetData(id, std::string_view(group)));
            } else if (kind == &WarmupBucket::skillEntities) {
                co_await entities.PreloadAssetAsync(id, this);
                AddWhatItNames(bucket, entities.GetDemandAssetData(id));
            } else if (kind == &WarmupBucket::projectiles) {
                co_await projectiles.PreloadWithAudioAsync(id, this);
                AddWhatItNames(bucket, projectiles.GetDemandAssetData(id));
                // The run may have been left during the preload, and then no instances should be
                // created for it.
                if (version == version_) co_await projectiles.WarmupAssetAsync(id, projectileCount, projectilesPerFrame);
            } else {
                co_await FXManager::instance()->WarmupAssetAsync(id);
            }
        } catch (...) {
            Log::Caught(Format("the warm-up of {0}", id));
            // The id stays in `prepared_` until the loop is over. Otherwise another template that
            // names it would cause a second attempt in the same pass.
            failed.push_back(*next);
        }
    }
    // Allows a later warm-up to try them again.
    for (const auto& [kind, id] : failed) (prepared_.*kind).erase(id);
    // Comes last because the templates loaded above add their sounds to the bucket.
    co_await BattleAudioWarmup::PreloadNew(std::move(bucket.sounds), &prepared_.sounds, *this);
}

// ---- Preparing modules in the background

Task<> RunWarmups::WarmupUnlockedEnhanceProjectileAsync(int enhanceId) {
    const EnhanceTemplateVO* row = EnhanceTemplateCfg::Instance().GetData(enhanceId);
    // A missing row, or a module that isn't usable, queues nothing.
    if (!row || !IsUsableModule(*row)) return {};
    WarmupBucket bucket;
    bucket.AddEnhancement(enhanceId);
    return QueueSupplementWarmup(std::move(bucket),
                                 row->quality > blockingQuality ? BackgroundProjectileWarmupCount : BlockingProjectileWarmupCount);
}

Task<> RunWarmups::QueueSupplementWarmup(WarmupBucket bucket, int projectileCount) {
    // The new task becomes the end of the queue. With A, B and C queued in turn, B waits for A,
    // and C waits for B.
    return lastSupplement_ = RunAfter(lastSupplement_, std::move(bucket), projectileCount);
}

Task<> RunWarmups::RunAfter(Task<> previous, WarmupBucket bucket, int projectileCount) {
    // Read before the wait, so a bucket is dropped if `Forget` is called while it is still queued.
    const int version = version_;
    co_await Until([&] { return previous.Done(); });
    if (version == version_) co_await WarmupBucketAsync(std::move(bucket), projectileCount, version);
}

// ---- Creatures

std::map<std::string, int> RunWarmups::BuildCacheTargetMap(const BattlePlanVO& plan, float rate) {
    std::map<std::string, int> targets;
    for (const auto& stage : plan.waveStageToID) {
        for (const int waveId : stage) {
            // Rows of one wave are added up, and each creature of a pool is counted with the full
            // number, since the pool may pick any of them.
            std::map<std::string, int> ofWave;
            for (const BattleWaveVO* row : BattleWaveCfg::Instance().GetWaveItems(waveId)) {
                for (const auto* item : PrefabNameRandomPoolCfg::Instance().GetPoolItems(row->prefabPoolName))
                    ofWave[item->prefabName] += row->num;
            }
            for (const auto& [name, asked] : ofWave) {
                // With a rate of 0.1, rows of 12 and 15 give 27, and 2.7 is rounded up to 3.
                // Another wave that asks for 8 needs 1, so the target stays 3. A wave that asks
                // for 300 is limited to 25.
                const int count = std::min(static_cast<int>(std::ceil(static_cast<float>(asked) * rate)), maxCachedEnemyNum);
                if (count > 0) targets[name] = std::max(targets[name], count);
            }
        }
    }
    return targets;
}

Task<> RunWarmups::WarmupBattleEnemyCacheAsync(int planId, Progress onProgress) {
    const int version = version_;
    const BattlePlanVO* plan = BattlePlanCfg::Instance().GetData(planId);
    if (!plan && planId > 0) Log::Warning("[BattleWarmup] Missing battle plan config. planId={0}", planId);

    if (plan && planId != preparedPlanId_) {
        std::map<std::string, int> targets = BuildCacheTargetMap(*plan, enemyCacheRate);
        for (const SurviveTideVO* row : SurviveTideCfg::Instance().ConfigList()) {
            // `emplace` leaves an existing entry alone, so a creature that also appears in a wave
            // keeps its higher count.
            for (const auto* item : PrefabNameRandomPoolCfg::Instance().GetPoolItems(row->enemyPrefabName))
                targets.emplace(item->prefabName, 1);
        }
        targets.emplace(Visitor::TallivarSetting()->molePrefabName, 1);

        const std::string& enemies = RoleLoadManager::instance()->enemyGroup;
        WarmupBucket named;
        for (const auto& [name, count] : targets) {
            co_await CacheRoleAsync(name, enemies, count, version);
            // Follows the caching of the creature itself, which loads the template that
            // `SummonsOf` reads.
            for (const std::string& summon : SummonsOf(name)) co_await CacheRoleAsync(summon, enemies, summonsKeptReady, version);
            named.creatures.insert(name);
            // After two of four creatures this reports 0.45. The last tenth is left for the assets
            // that the creatures name.
            if (onProgress) onProgress(0.9f * static_cast<float>(named.creatures.size()) / static_cast<float>(targets.size()));
        }
        if (const Logger* logger = Logger::Instance()) {
            std::string counts;
            for (const auto& [name, count] : targets) counts += Format("{0},{1}; ", name, count);
            logger->Log("Cache enemy: " + counts);
        }
        co_await WarmupBucketAsync(std::move(named), BackgroundProjectileWarmupCount, version);
        // An interrupted preparation isn't recorded, so the next call for this plan starts again.
        if (version == version_) preparedPlanId_ = planId;
    }
    // Also reached without a plan or for one that is already prepared, so a waiting view gets its
    // full progress.
    if (onProgress) onProgress(1);
}

// Adds instances of a character to its pool. They stay inactive until the last one has been created, so that the pool then has this number.
Task<> RunWarmups::CacheRoleAsync(std::string name, std::string group, int count, int version) {
    RoleLoadManager& roles = *RoleLoadManager::instance();
    co_await roles.PreloadAssetAsync(name, this, std::string_view(group));

    std::vector<Loan<CharacterTotalController>> made;
    while (std::ssize(made) < count && version == version_) {
        {
            // Both scopes end with this block, before the wait for the next frame. Held any
            // longer, they would also affect characters that the game creates in the meantime.
            const WarmupSuppressScope silence;
            const auto uninitialised = CharacterTotalController::EnterWarmupInitSuppressScope();
            SceneObject* instance = roles.CreateAsset(name, this, std::string_view(group));
            // Leaves only the loop; the instances made so far are still despawned below.
            if (!instance) break;
            RenderWarmupUtility::Warmup(instance);
            instance->SetActive(false);
            CharacterTotalController::RemoveTotalDic(*made.emplace_back(instance->Need<CharacterTotalController>()));
        }
        // With a count of 5, it waits after the second and the fourth instance.
        if (made.size() % creaturesPerFrame == 0) co_await NextFrame();
    }
    for (const Loan<CharacterTotalController>& role : made) {
        // An instance may have been destroyed during one of the waits, which leaves its loan
        // empty. This also runs after the version has changed, so no instance is left over.
        if (role) role->Despawn();
    }
}

}  // namespace tallivar
