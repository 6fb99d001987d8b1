#include "game/devtools/stats/BattleRuntimeStats.h"

#include "engine/core/Format.h"
#include "engine/core/The.h"
#include "engine/core/time/Time.h"

#include <algorithm>
#include <initializer_list>

namespace tallivar {
namespace {

using enum BattleMeasure;
using Snapshot = BattleRuntimeStats::Snapshot;

// A measure counts in 32 bits and keeps a peak and a total, unless it is named here.
struct MeasureTraits {
    bool isWide = false;
    bool lacksPeak = false;
    bool lacksTotal = false;
};

constexpr auto measureTraits = [] {
    std::array<MeasureTraits, battleMeasureCount> traits{};
    for (const BattleMeasure milliseconds :
         {SceneAudioScanElapsedMs, RoomAudioWarmupElapsedMs, ConfigAudioWarmupElapsedMs, ProjectileAudioWarmupElapsedMs,
          SkillEntityAudioWarmupElapsedMs, SpawnQueueBatchElapsedMs, EnemySpawnElapsedMs, RoomCleanupDestroyElapsedMs,
          RoomCleanupAssetElapsedMs, RoomCleanupGcElapsedMs, RoomCleanupTotalElapsedMs})
        traits[static_cast<size_t>(milliseconds)].isWide = true;
    for (const BattleMeasure measure : {AudioClipPreloadHitCount, SceneAudioScanCacheHitCount, SpawnQueueBatchCount})
        traits[static_cast<size_t>(measure)].lacksPeak = true;
    traits[static_cast<size_t>(TargetQueryCandidateCount)].lacksTotal = true;
    return traits;
}();

// Counters wrap round instead of overflowing.
int64_t WrappingSum(int64_t count, int64_t amount, bool isWide) {
    const uint64_t sum = static_cast<uint64_t>(count) + static_cast<uint64_t>(amount);
    return isWide ? static_cast<int64_t>(sum) : static_cast<int32_t>(sum);
}

struct Tally {
    Snapshot now;
    Snapshot lastSession;
    int64_t frame = -1;

    Tally& Add(BattleMeasure measure, int64_t amount = 1) {
        const size_t index = static_cast<size_t>(measure);
        const MeasureTraits traits = measureTraits[index];
        amount = std::max<int64_t>(amount, 0);
        now.thisFrame[index] = WrappingSum(now.thisFrame[index], amount, traits.isWide);
        if (!traits.lacksTotal) now.total[index] = WrappingSum(now.total[index], amount, traits.isWide);
        return *this;
    }

    void BeginFrame(int64_t number) {
        for (size_t index = 0; index < battleMeasureCount; ++index) {
            if (!measureTraits[index].lacksPeak) now.peakPerFrame[index] = std::max(now.peakPerFrame[index], now.thisFrame[index]);
        }
        now.thisFrame.fill(0);
        frame = number;
    }
};

// The first report of a frame closes the last one that had any.
Tally& TallyOfThisFrame() {
    Tally& tally = The<Tally>();
    if (tally.frame != Time::Frame()) tally.BeginFrame(Time::Frame());
    return tally;
}

template <class Count>
void SetWithPeak(Count& value, Count& peak, Count reported) {
    value = std::max<Count>(reported, 0);
    peak = std::max(peak, value);
}

void RecordBudget(BattleMeasure candidates, BattleMeasure processed, BattleMeasure skipped, int candidateCount, int processedCount) {
    candidateCount = std::max(candidateCount, 0);
    processedCount = std::clamp(processedCount, 0, candidateCount);
    TallyOfThisFrame().Add(candidates, candidateCount).Add(processed, processedCount).Add(skipped, candidateCount - processedCount);
}

// Measures that the text prints side by side.
struct TextGroup {
    const char* title;
    std::initializer_list<BattleMeasure> measures;
};

const TextGroup enemyGroups[] = {
    {"EnemyTick logic run/list/skip", {EnemyLogicTickProcessedCount, EnemyLogicTickCandidateCount, EnemyLogicTickSkippedCount}},
    {"EnemyTick fixed run/list/skip", {EnemyFixedTickProcessedCount, EnemyFixedTickCandidateCount, EnemyFixedTickSkippedCount}},
};

const TextGroup tickGroups[] = {
    {"BuffTick managers/entities/effects", {BuffManagerTickCount, BuffEntityTickCount, BuffEffectUpdateCount}},
    {"SkillTick managers/cd/passiveRun/list/skip",
     {SkillManagerTickCount, SkillCooldownTickCount, SkillPassiveTickCount, SkillPassiveCandidateCount, SkillPassiveSkippedCount}},
    {"UpdateRunner update/skipped/fixed", {UpdateRunnerTickCount, UpdateRunnerSkippedCount, FixedUpdateRunnerTickCount}},
};

const TextGroup groupsWithTotals[] = {
    {"RandomStuffPick calls/scan/candidates",
     {RandomStuffSelectionCount, RandomStuffSelectionScanCount, RandomStuffSelectionCandidateCount}},
    {"AudioClip req/hit/miss/null", {AudioClipRequestCount, AudioClipPreloadHitCount, AudioClipPreloadMissCount, AudioClipNullResultCount}},
    {"SceneAudioScan scan/cache/ids/ms",
     {SceneAudioScanCount, SceneAudioScanCacheHitCount, SceneAudioScanAudioIdCount, SceneAudioScanElapsedMs}},
    {"RoomAudioWarmup calls/ids/ms", {RoomAudioWarmupCount, RoomAudioWarmupAudioIdCount, RoomAudioWarmupElapsedMs}},
    {"ConfigAudioWarmup calls/ids/ms", {ConfigAudioWarmupCount, ConfigAudioWarmupAudioIdCount, ConfigAudioWarmupElapsedMs}},
    {"ProjectileAudioWarmup calls/ids/ms", {ProjectileAudioWarmupCount, ProjectileAudioWarmupAudioIdCount, ProjectileAudioWarmupElapsedMs}},
    {"SkillEntityAudioWarmup calls/ids/ms",
     {SkillEntityAudioWarmupCount, SkillEntityAudioWarmupAudioIdCount, SkillEntityAudioWarmupElapsedMs}},
    {"SpawnQueue batches/list/run/ms", {SpawnQueueBatchCount, SpawnQueueLengthCount, SpawnQueueProcessedCount, SpawnQueueBatchElapsedMs}},
    {"EnemySpawn ok/fail/boss/normal/tide/ms",
     {EnemySpawnSuccessCount, EnemySpawnFailedCount, EnemySpawnBossCount, EnemySpawnNormalCount, EnemySpawnSurviveTideCount,
      EnemySpawnElapsedMs}},
    {"RoomCleanup count/destroy/assets/gc/total",
     {RoomCleanupCount, RoomCleanupDestroyElapsedMs, RoomCleanupAssetElapsedMs, RoomCleanupGcElapsedMs, RoomCleanupTotalElapsedMs}},
};

std::string GroupText(const Snapshot& snapshot, const TextGroup& group, bool withTotals) {
    std::string frames, peaks, totals;
    const auto append = [](std::string& list, int64_t figure) { list += (list.empty() ? "" : "/") + std::to_string(figure); };
    for (const BattleMeasure measure : group.measures) {
        append(frames, snapshot.ThisFrame(measure));
        if (!measureTraits[static_cast<size_t>(measure)].lacksPeak) append(peaks, snapshot.PeakPerFrame(measure));
        append(totals, snapshot.Total(measure));
    }
    return Format(withTotals ? "{0} frame {1} peak {2} total {3}, " : "{0} frame {1} peak {2}, ", group.title, frames, peaks, totals);
}

std::string SingleText(const Snapshot& snapshot, const char* title, BattleMeasure measure) {
    return Format("{0} frame/peak/total {1}/{2}/{3}, ", title, snapshot.ThisFrame(measure), snapshot.PeakPerFrame(measure),
                  snapshot.Total(measure));
}

}  // namespace

std::string BattleRuntimeStats::Snapshot::ToString() const {
    std::string text = Format("Enemy {0}/{1}, Projectile {2}/{3}, ", activeEnemyCount, peakActiveEnemyCount, activeProjectileCount,
                              peakActiveProjectileCount);
    text += SingleText(*this, "TargetQuery", TargetQueryCount);
    text += Format("TargetCandidatesPeak {0}, ", PeakPerFrame(TargetQueryCandidateCount));
    for (const TextGroup& group : enemyGroups) text += GroupText(*this, group, false);
    text += SingleText(*this, "ProjectileCleanup", ProjectileCleanupCount);
    text += Format("CleanupBatch last {0}/{1}ms peak {2}/{3}ms, ", lastProjectileCleanupBatchCount, lastProjectileCleanupBatchElapsedMs,
                   peakProjectileCleanupBatchCount, peakProjectileCleanupBatchElapsedMs);
    for (const TextGroup& group : tickGroups) text += GroupText(*this, group, false);
    for (const TextGroup& group : groupsWithTotals) text += GroupText(*this, group, true);
    return text + Format("SyncLoadWarnings {0}", syncLoadWarningCount);
}

void BattleRuntimeStats::ResetSession() { TallyOfThisFrame().now = {}; }

void BattleRuntimeStats::FinishSession() {
    The<Tally>().lastSession = GetSnapshot();
    ResetSession();
}

Snapshot BattleRuntimeStats::GetSnapshot() { return TallyOfThisFrame().now; }

Snapshot BattleRuntimeStats::LastSessionSnapshot() { return The<Tally>().lastSession; }

int BattleRuntimeStats::TargetQueryCountThisFrame() { return static_cast<int>(TallyOfThisFrame().now.ThisFrame(TargetQueryCount)); }

void BattleRuntimeStats::SetActiveEnemyCount(int count) {
    Snapshot& now = The<Tally>().now;
    SetWithPeak(now.activeEnemyCount, now.peakActiveEnemyCount, count);
}

void BattleRuntimeStats::SetActiveProjectileCount(int count) {
    Snapshot& now = The<Tally>().now;
    SetWithPeak(now.activeProjectileCount, now.peakActiveProjectileCount, count);
}

void BattleRuntimeStats::RecordTargetQuery(int candidateCount) {
    TallyOfThisFrame().Add(TargetQueryCount).Add(TargetQueryCandidateCount, candidateCount);
}

void BattleRuntimeStats::RecordEnemyLogicTick(int candidateCount, int processedCount) {
    RecordBudget(EnemyLogicTickCandidateCount, EnemyLogicTickProcessedCount, EnemyLogicTickSkippedCount, candidateCount, processedCount);
}

void BattleRuntimeStats::RecordEnemyFixedTick(int candidateCount, int processedCount) {
    RecordBudget(EnemyFixedTickCandidateCount, EnemyFixedTickProcessedCount, EnemyFixedTickSkippedCount, candidateCount, processedCount);
}

void BattleRuntimeStats::RecordBuffTick(int entityTickCount) {
    TallyOfThisFrame().Add(BuffManagerTickCount).Add(BuffEntityTickCount, entityTickCount);
}

void BattleRuntimeStats::RecordBuffEffectUpdate(int effectUpdateCount) { TallyOfThisFrame().Add(BuffEffectUpdateCount, effectUpdateCount); }

void BattleRuntimeStats::RecordSkillTick(int cooldownTickCount, int passiveCandidateCount, int passiveTickCount) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(SkillManagerTickCount).Add(SkillCooldownTickCount, cooldownTickCount);
    tally.Add(SkillPassiveCandidateCount, passiveCandidateCount).Add(SkillPassiveTickCount, passiveTickCount);
    tally.Add(SkillPassiveSkippedCount, std::max(passiveCandidateCount, 0) - std::max(passiveTickCount, 0));
}

void BattleRuntimeStats::RecordUpdateRunnerTick(int processedCount, int skippedCount) {
    TallyOfThisFrame().Add(UpdateRunnerTickCount, processedCount).Add(UpdateRunnerSkippedCount, skippedCount);
}

void BattleRuntimeStats::RecordFixedUpdateRunnerTick(int processedCount) {
    TallyOfThisFrame().Add(FixedUpdateRunnerTickCount, processedCount);
}

void BattleRuntimeStats::RecordAudioClipRequest(bool preloadHit, bool clipAvailable) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(AudioClipRequestCount).Add(preloadHit ? AudioClipPreloadHitCount : AudioClipPreloadMissCount);
    if (!clipAvailable) tally.Add(AudioClipNullResultCount);
}

void BattleRuntimeStats::RecordSceneAudioScan(bool cacheHit, int audioIdCount, int64_t elapsedMs) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(SceneAudioScanCount).Add(SceneAudioScanAudioIdCount, audioIdCount).Add(SceneAudioScanElapsedMs, elapsedMs);
    if (cacheHit) tally.Add(SceneAudioScanCacheHitCount);
}

void BattleRuntimeStats::RecordRoomAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame().Add(RoomAudioWarmupCount).Add(RoomAudioWarmupAudioIdCount, audioIdCount).Add(RoomAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordConfigAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(ConfigAudioWarmupCount)
        .Add(ConfigAudioWarmupAudioIdCount, audioIdCount)
        .Add(ConfigAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordProjectileAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(ProjectileAudioWarmupCount)
        .Add(ProjectileAudioWarmupAudioIdCount, audioIdCount)
        .Add(ProjectileAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordSkillEntityAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(SkillEntityAudioWarmupCount)
        .Add(SkillEntityAudioWarmupAudioIdCount, audioIdCount)
        .Add(SkillEntityAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordSyncLoadWarning() {
    int& count = TallyOfThisFrame().now.syncLoadWarningCount;
    count = static_cast<int>(WrappingSum(count, 1, false));
}

void BattleRuntimeStats::RecordRandomStuffSelection(int scannedCount, int candidateCount) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(RandomStuffSelectionCount).Add(RandomStuffSelectionScanCount, scannedCount);
    tally.Add(RandomStuffSelectionCandidateCount, candidateCount);
}

void BattleRuntimeStats::RecordSpawnQueueBatch(int queueLengthBeforeBatch, int processedCount, int64_t elapsedMs) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(SpawnQueueBatchCount).Add(SpawnQueueLengthCount, queueLengthBeforeBatch);
    tally.Add(SpawnQueueProcessedCount, processedCount).Add(SpawnQueueBatchElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordEnemySpawnResult(bool success, bool isBoss, bool isSurviveTide, int64_t elapsedMs) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(success ? EnemySpawnSuccessCount : EnemySpawnFailedCount).Add(EnemySpawnElapsedMs, elapsedMs);
    if (success) tally.Add(isBoss ? EnemySpawnBossCount : EnemySpawnNormalCount);
    if (isSurviveTide) tally.Add(EnemySpawnSurviveTideCount);
}

void BattleRuntimeStats::RecordProjectileCleanup(int count) { TallyOfThisFrame().Add(ProjectileCleanupCount, count); }

void BattleRuntimeStats::RecordProjectileCleanupBatch(int count, int64_t elapsedMs) {
    Snapshot& now = The<Tally>().now;
    SetWithPeak(now.lastProjectileCleanupBatchCount, now.peakProjectileCleanupBatchCount, count);
    SetWithPeak(now.lastProjectileCleanupBatchElapsedMs, now.peakProjectileCleanupBatchElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordRoomCleanup(int64_t destroyElapsedMs, int64_t assetClearElapsedMs, int64_t gcElapsedMs,
                                           int64_t totalElapsedMs) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(RoomCleanupCount).Add(RoomCleanupDestroyElapsedMs, destroyElapsedMs).Add(RoomCleanupAssetElapsedMs, assetClearElapsedMs);
    tally.Add(RoomCleanupGcElapsedMs, gcElapsedMs).Add(RoomCleanupTotalElapsedMs, totalElapsedMs);
}

}  // namespace tallivar
