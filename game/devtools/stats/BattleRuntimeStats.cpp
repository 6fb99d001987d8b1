/*
 * Counts what happens in the frames of a fight and prints the figures as one line of text. The
 * methods report to one shared Tally, where Add raises a measure's value for the frame and its
 * total. The first access through TallyOfThisFrame in a new frame moves the old values into the
 * peaks and clears them, so nothing has to be called when a frame ends. Active counts, cleanup
 * batches and load warnings have fields of their own instead of measures. FinishSession keeps a
 * copy of the figures and starts again from zero.
 */
#include "game/devtools/stats/BattleRuntimeStats.h"

#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "engine/core/time/Time.h"

#include <algorithm>
#include <initializer_list>

namespace tallivar {
namespace {

using Snapshot = BattleRuntimeStats::Snapshot;

// The exceptions from the rule: measures count in 32 bits, and have a peak and a total.
struct MeasureTraits {
    // The value and the total wrap at 64 bits instead of 32. Set for the measures that add up
    // milliseconds.
    bool isWide = false;
    // BeginFrame doesn't update the stored peak, and GroupText leaves it out of the list of peaks.
    bool lacksPeak = false;
    // Add doesn't raise the total, which therefore stays 0.
    bool lacksTotal = false;
};

// Indexed by the number of the measure. A measure that isn't named here follows the rule, so a new
// one needs an entry only if it is an exception.
constexpr auto measureTraits = [] {
    std::array<MeasureTraits, battleMeasureCount> traits{};
    for (const BattleMeasure milliseconds :
         {BattleMeasure::SceneAudioScanElapsedMs, BattleMeasure::RoomAudioWarmupElapsedMs, BattleMeasure::ConfigAudioWarmupElapsedMs,
          BattleMeasure::ProjectileAudioWarmupElapsedMs, BattleMeasure::SkillEntityAudioWarmupElapsedMs,
          BattleMeasure::SpawnQueueBatchElapsedMs, BattleMeasure::EnemySpawnElapsedMs, BattleMeasure::RoomCleanupDestroyElapsedMs,
          BattleMeasure::RoomCleanupAssetElapsedMs, BattleMeasure::RoomCleanupGcElapsedMs, BattleMeasure::RoomCleanupTotalElapsedMs})
        traits[static_cast<size_t>(milliseconds)].isWide = true;
    for (const BattleMeasure measure :
         {BattleMeasure::AudioClipPreloadHitCount, BattleMeasure::SceneAudioScanCacheHitCount, BattleMeasure::SpawnQueueBatchCount})
        traits[static_cast<size_t>(measure)].lacksPeak = true;
    traits[static_cast<size_t>(BattleMeasure::TargetQueryCandidateCount)].lacksTotal = true;
    return traits;
}();

// Counters wrap on overflow.
int64_t WrappingSum(int64_t count, int64_t amount, bool isWide) {
    // Adds as unsigned numbers, because signed overflow is undefined. A narrow counter at
    // 2147483647 goes to -2147483648 when 1 is added, and the result is widened again with its
    // sign.
    const uint64_t sum = static_cast<uint64_t>(count) + static_cast<uint64_t>(amount);
    return isWide ? static_cast<int64_t>(sum) : static_cast<int32_t>(sum);
}

// The state behind all the static methods: the running session, the finished one before it, and
// the frame to which the values in `now.thisFrame` belong.
struct Tally {
    Snapshot now;
    Snapshot lastSession;
    // No real frame has this number, so the first report begins a frame.
    int64_t frame = -1;

    Tally& Add(BattleMeasure measure, int64_t amount = 1) {
        const size_t index = static_cast<size_t>(measure);
        const MeasureTraits traits = measureTraits[index];
        // Negative amounts count as 0, so a wrong report can't lower a counter. RecordSkillTick
        // relies on this.
        amount = std::max<int64_t>(amount, 0);
        now.thisFrame[index] = WrappingSum(now.thisFrame[index], amount, traits.isWide);
        if (!traits.lacksTotal) now.total[index] = WrappingSum(now.total[index], amount, traits.isWide);
        return *this;
    }

    // The peaks have to be updated before the values are cleared. A frame therefore enters the
    // stored peaks when a later one begins.
    void BeginFrame(int64_t number) {
        for (size_t index = 0; index < battleMeasureCount; ++index) {
            if (!measureTraits[index].lacksPeak) now.peakPerFrame[index] = std::max(now.peakPerFrame[index], now.thisFrame[index]);
        }
        now.thisFrame.fill(0);
        frame = number;
    }
};

// The first report in a frame closes the previous frame with reports.
Tally& TallyOfThisFrame() {
    Tally& tally = The<Tally>();
    // Frames without a report are passed over. This doesn't change the peaks, because a frame of
    // zeros can't raise them.
    if (tally.frame != Time::Frame()) tally.BeginFrame(Time::Frame());
    return tally;
}

// For figures that are set and not added up. The peak follows at once, without waiting for the
// next frame, and a negative report counts as 0.
template <class Count>
void SetWithPeak(Count& value, Count& peak, Count reported) {
    value = std::max<Count>(reported, 0);
    peak = std::max(peak, value);
}

void RecordBudget(BattleMeasure candidates, BattleMeasure processed, BattleMeasure skipped, int candidateCount, int processedCount) {
    // The candidates have to be limited first, because std::clamp needs an upper bound that isn't
    // below the lower one. Processed and skipped always add up to the candidates: 50 candidates
    // with 20 processed give 30 skipped, and 10 with 15 processed give 10 and 0.
    candidateCount = std::max(candidateCount, 0);
    processedCount = std::clamp(processedCount, 0, candidateCount);
    TallyOfThisFrame().Add(candidates, candidateCount).Add(processed, processedCount).Add(skipped, candidateCount - processedCount);
}

// Measures that are printed together.
struct TextGroup {
    const char* title;
    // The list only refers to its elements. They last because the groups below are constants that
    // exist as long as the program. The order has to match the names in the title.
    std::initializer_list<BattleMeasure> measures;
};

// Printed without totals, although the totals are counted.
const TextGroup enemyGroups[] = {
    {"EnemyTick logic run/list/skip",
     {BattleMeasure::EnemyLogicTickProcessedCount, BattleMeasure::EnemyLogicTickCandidateCount, BattleMeasure::EnemyLogicTickSkippedCount}},
    {"EnemyTick fixed run/list/skip",
     {BattleMeasure::EnemyFixedTickProcessedCount, BattleMeasure::EnemyFixedTickCandidateCount, BattleMeasure::EnemyFixedTickSkippedCount}},
};

// These are printed without totals too.
const TextGroup tickGroups[] = {
    {"BuffTick managers/entities/effects",
     {BattleMeasure::BuffManagerTickCount, BattleMeasure::BuffEntityTickCount, BattleMeasure::BuffEffectUpdateCount}},
    {"SkillTick managers/cd/passiveRun/list/skip",
     {BattleMeasure::SkillManagerTickCount, BattleMeasure::SkillCooldownTickCount, BattleMeasure::SkillPassiveTickCount,
      BattleMeasure::SkillPassiveCandidateCount, BattleMeasure::SkillPassiveSkippedCount}},
    {"UpdateRunner update/skipped/fixed",
     {BattleMeasure::UpdateRunnerTickCount, BattleMeasure::UpdateRunnerSkippedCount, BattleMeasure::FixedUpdateRunnerTickCount}},
};

// Some measures here have no peak, so the list of peaks can be shorter than the title suggests.
// For "req/hit/miss/null" it holds the figures for req, miss and null.
const TextGroup groupsWithTotals[] = {
    {"RandomStuffPick calls/scan/candidates",
     {BattleMeasure::RandomStuffSelectionCount, BattleMeasure::RandomStuffSelectionScanCount,
      BattleMeasure::RandomStuffSelectionCandidateCount}},
    {"AudioClip req/hit/miss/null",
     {BattleMeasure::AudioClipRequestCount, BattleMeasure::AudioClipPreloadHitCount, BattleMeasure::AudioClipPreloadMissCount,
      BattleMeasure::AudioClipNullResultCount}},
    {"SceneAudioScan scan/cache/ids/ms",
     {BattleMeasure::SceneAudioScanCount, BattleMeasure::SceneAudioScanCacheHitCount, BattleMeasure::SceneAudioScanAudioIdCount,
      BattleMeasure::SceneAudioScanElapsedMs}},
    {"RoomAudioWarmup calls/ids/ms",
     {BattleMeasure::RoomAudioWarmupCount, BattleMeasure::RoomAudioWarmupAudioIdCount, BattleMeasure::RoomAudioWarmupElapsedMs}},
    {"ConfigAudioWarmup calls/ids/ms",
     {BattleMeasure::ConfigAudioWarmupCount, BattleMeasure::ConfigAudioWarmupAudioIdCount, BattleMeasure::ConfigAudioWarmupElapsedMs}},
    {"ProjectileAudioWarmup calls/ids/ms",
     {BattleMeasure::ProjectileAudioWarmupCount, BattleMeasure::ProjectileAudioWarmupAudioIdCount,
      BattleMeasure::ProjectileAudioWarmupElapsedMs}},
    {"SkillEntityAudioWarmup calls/ids/ms",
     {BattleMeasure::SkillEntityAudioWarmupCount, BattleMeasure::SkillEntityAudioWarmupAudioIdCount,
      BattleMeasure::SkillEntityAudioWarmupElapsedMs}},
    {"SpawnQueue batches/list/run/ms",
     {BattleMeasure::SpawnQueueBatchCount, BattleMeasure::SpawnQueueLengthCount, BattleMeasure::SpawnQueueProcessedCount,
      BattleMeasure::SpawnQueueBatchElapsedMs}},
    {"EnemySpawn ok/fail/boss/normal/tide/ms",
     {BattleMeasure::EnemySpawnSuccessCount, BattleMeasure::EnemySpawnFailedCount, BattleMeasure::EnemySpawnBossCount,
      BattleMeasure::EnemySpawnNormalCount, BattleMeasure::EnemySpawnSurviveTideCount, BattleMeasure::EnemySpawnElapsedMs}},
    {"RoomCleanup count/destroy/assets/gc/total",
     {BattleMeasure::RoomCleanupCount, BattleMeasure::RoomCleanupDestroyElapsedMs, BattleMeasure::RoomCleanupAssetElapsedMs,
      BattleMeasure::RoomCleanupGcElapsedMs, BattleMeasure::RoomCleanupTotalElapsedMs}},
};

// Builds up to three lists separated by slashes, such as "frame 3/1/2 peak 5/4/2". The totals are
// always collected, but the shorter pattern doesn't use them. The text ends with a comma and a
// space, so that groups can be joined directly.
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

// Pairs such as "Enemy 12/30" show the present count and its peak. Candidates of target queries
// appear with their peak alone, since they have no total. The warnings come last and without a
// comma, which ends the line.
std::string BattleRuntimeStats::Snapshot::ToString() const {
    std::string text = Format("Enemy {0}/{1}, Projectile {2}/{3}, ", activeEnemyCount, peakActiveEnemyCount, activeProjectileCount,
                              peakActiveProjectileCount);
    text += SingleText(*this, "TargetQuery", BattleMeasure::TargetQueryCount);
    text += Format("TargetCandidatesPeak {0}, ", PeakPerFrame(BattleMeasure::TargetQueryCandidateCount));
    for (const TextGroup& group : enemyGroups) text += GroupText(*this, group, false);
    text += SingleText(*this, "ProjectileCleanup", BattleMeasure::ProjectileCleanupCount);
    text += Format("CleanupBatch last {0}/{1}ms peak {2}/{3}ms, ", lastProjectileCleanupBatchCount, lastProjectileCleanupBatchElapsedMs,
                   peakProjectileCleanupBatchCount, peakProjectileCleanupBatchElapsedMs);
    for (const TextGroup& group : tickGroups) text += GroupText(*this, group, false);
    for (const TextGroup& group : groupsWithTotals) text += GroupText(*this, group, true);
    return text + Format("SyncLoadWarnings {0}", syncLoadWarningCount);
}

// Clears the peaks, totals and active counts as well, but leaves the snapshot of the last session
// alone.
void BattleRuntimeStats::ResetSession() { TallyOfThisFrame().now = {}; }

void BattleRuntimeStats::FinishSession() {
    // The copy has to be made before the reset. GetSnapshot may begin a new frame first, and then
    // the values of the last reported frame are included in the stored peaks.
    The<Tally>().lastSession = GetSnapshot();
    ResetSession();
}

// Returns a copy, which later reports don't change. Asking can itself begin a new frame and so
// clear the values of the previous one.
Snapshot BattleRuntimeStats::GetSnapshot() { return TallyOfThisFrame().now; }

// Stays the same until FinishSession is called again. Before the first call it is an empty
// snapshot.
Snapshot BattleRuntimeStats::LastSessionSnapshot() { return The<Tally>().lastSession; }

int BattleRuntimeStats::TargetQueryCountThisFrame() {
    // Gives 0 if this frame has had no query yet, because the access clears the values of an older
    // frame. The measure counts in 32 bits, so the cast loses nothing.
    return static_cast<int>(TallyOfThisFrame().now.ThisFrame(BattleMeasure::TargetQueryCount));
}

void BattleRuntimeStats::SetActiveEnemyCount(int count) {
    // Goes to the Tally directly, since this count doesn't belong to a frame and keeps its value
    // until the next report.
    Snapshot& now = The<Tally>().now;
    SetWithPeak(now.activeEnemyCount, now.peakActiveEnemyCount, count);
}

void BattleRuntimeStats::SetActiveProjectileCount(int count) {
    Snapshot& now = The<Tally>().now;
    SetWithPeak(now.activeProjectileCount, now.peakActiveProjectileCount, count);
}

void BattleRuntimeStats::RecordTargetQuery(int candidateCount) {
    // Candidates add up over the queries of a frame. Three queries with 10, 20 and 5 candidates
    // make 35, so the peak is that of a frame and not of a single query.
    TallyOfThisFrame().Add(BattleMeasure::TargetQueryCount).Add(BattleMeasure::TargetQueryCandidateCount, candidateCount);
}

void BattleRuntimeStats::RecordEnemyLogicTick(int candidateCount, int processedCount) {
    RecordBudget(BattleMeasure::EnemyLogicTickCandidateCount, BattleMeasure::EnemyLogicTickProcessedCount,
                 BattleMeasure::EnemyLogicTickSkippedCount, candidateCount, processedCount);
}

void BattleRuntimeStats::RecordEnemyFixedTick(int candidateCount, int processedCount) {
    RecordBudget(BattleMeasure::EnemyFixedTickCandidateCount, BattleMeasure::EnemyFixedTickProcessedCount,
                 BattleMeasure::EnemyFixedTickSkippedCount, candidateCount, processedCount);
}

void BattleRuntimeStats::RecordBuffTick(int entityTickCount) {
    // Each call counts as one manager, whatever the number of its entities.
    TallyOfThisFrame().Add(BattleMeasure::BuffManagerTickCount).Add(BattleMeasure::BuffEntityTickCount, entityTickCount);
}

void BattleRuntimeStats::RecordBuffEffectUpdate(int effectUpdateCount) {
    TallyOfThisFrame().Add(BattleMeasure::BuffEffectUpdateCount, effectUpdateCount);
}

void BattleRuntimeStats::RecordSkillTick(int cooldownTickCount, int passiveCandidateCount, int passiveTickCount) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(BattleMeasure::SkillManagerTickCount).Add(BattleMeasure::SkillCooldownTickCount, cooldownTickCount);
    tally.Add(BattleMeasure::SkillPassiveCandidateCount, passiveCandidateCount).Add(BattleMeasure::SkillPassiveTickCount, passiveTickCount);
    // Negative counts are raised to 0 before subtracting. With 5 candidates and 2 ticks, 3 are
    // skipped. With more ticks than candidates the difference is negative, and Add turns it into
    // 0. Unlike in RecordBudget, the number of ticks isn't limited to the candidates.
    tally.Add(BattleMeasure::SkillPassiveSkippedCount, std::max(passiveCandidateCount, 0) - std::max(passiveTickCount, 0));
}

void BattleRuntimeStats::RecordUpdateRunnerTick(int processedCount, int skippedCount) {
    // Both counts are taken as reported. Neither is derived from the other.
    TallyOfThisFrame().Add(BattleMeasure::UpdateRunnerTickCount, processedCount).Add(BattleMeasure::UpdateRunnerSkippedCount, skippedCount);
}

void BattleRuntimeStats::RecordFixedUpdateRunnerTick(int processedCount) {
    TallyOfThisFrame().Add(BattleMeasure::FixedUpdateRunnerTickCount, processedCount);
}

void BattleRuntimeStats::RecordAudioClipRequest(bool preloadHit, bool clipAvailable) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(BattleMeasure::AudioClipRequestCount)
        .Add(preloadHit ? BattleMeasure::AudioClipPreloadHitCount : BattleMeasure::AudioClipPreloadMissCount);
    if (!clipAvailable) tally.Add(BattleMeasure::AudioClipNullResultCount);
}

void BattleRuntimeStats::RecordSceneAudioScan(bool cacheHit, int audioIdCount, int64_t elapsedMs) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(BattleMeasure::SceneAudioScanCount)
        .Add(BattleMeasure::SceneAudioScanAudioIdCount, audioIdCount)
        .Add(BattleMeasure::SceneAudioScanElapsedMs, elapsedMs);
    // A scan answered from the cache is also included in the scans, so the hits are a part of them
    // and not an addition.
    if (cacheHit) tally.Add(BattleMeasure::SceneAudioScanCacheHitCount);
}

void BattleRuntimeStats::RecordRoomAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(BattleMeasure::RoomAudioWarmupCount)
        .Add(BattleMeasure::RoomAudioWarmupAudioIdCount, audioIdCount)
        .Add(BattleMeasure::RoomAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordConfigAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(BattleMeasure::ConfigAudioWarmupCount)
        .Add(BattleMeasure::ConfigAudioWarmupAudioIdCount, audioIdCount)
        .Add(BattleMeasure::ConfigAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordProjectileAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(BattleMeasure::ProjectileAudioWarmupCount)
        .Add(BattleMeasure::ProjectileAudioWarmupAudioIdCount, audioIdCount)
        .Add(BattleMeasure::ProjectileAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordSkillEntityAudioWarmup(int audioIdCount, int64_t elapsedMs) {
    TallyOfThisFrame()
        .Add(BattleMeasure::SkillEntityAudioWarmupCount)
        .Add(BattleMeasure::SkillEntityAudioWarmupAudioIdCount, audioIdCount)
        .Add(BattleMeasure::SkillEntityAudioWarmupElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordSyncLoadWarning() {
    int& count = TallyOfThisFrame().now.syncLoadWarningCount;
    // Warnings have a running count for the session but no value for the frame and no peak. It
    // wraps at 32 bits like the narrow measures.
    count = static_cast<int>(WrappingSum(count, 1, false));
}

void BattleRuntimeStats::RecordRandomStuffSelection(int scannedCount, int candidateCount) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(BattleMeasure::RandomStuffSelectionCount).Add(BattleMeasure::RandomStuffSelectionScanCount, scannedCount);
    tally.Add(BattleMeasure::RandomStuffSelectionCandidateCount, candidateCount);
}

void BattleRuntimeStats::RecordSpawnQueueBatch(int queueLengthBeforeBatch, int processedCount, int64_t elapsedMs) {
    Tally& tally = TallyOfThisFrame();
    // The length is added for each batch. Two batches in one frame that found queues of 10 and 6
    // show 16.
    tally.Add(BattleMeasure::SpawnQueueBatchCount).Add(BattleMeasure::SpawnQueueLengthCount, queueLengthBeforeBatch);
    tally.Add(BattleMeasure::SpawnQueueProcessedCount, processedCount).Add(BattleMeasure::SpawnQueueBatchElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordEnemySpawnResult(bool success, bool isBoss, bool isSurviveTide, int64_t elapsedMs) {
    Tally& tally = TallyOfThisFrame();
    // The time is added for failed attempts too.
    tally.Add(success ? BattleMeasure::EnemySpawnSuccessCount : BattleMeasure::EnemySpawnFailedCount)
        .Add(BattleMeasure::EnemySpawnElapsedMs, elapsedMs);
    // Only successes are divided into bosses and normal enemies, so these two add up to the
    // successes. The tide count below doesn't depend on success.
    if (success) tally.Add(isBoss ? BattleMeasure::EnemySpawnBossCount : BattleMeasure::EnemySpawnNormalCount);
    if (isSurviveTide) tally.Add(BattleMeasure::EnemySpawnSurviveTideCount);
}

void BattleRuntimeStats::RecordProjectileCleanup(int count) { TallyOfThisFrame().Add(BattleMeasure::ProjectileCleanupCount, count); }

// Keeps the last batch and the highest figures instead of a sum. The two peaks are separate, so
// the largest count and the longest time can come from different batches. The
// ProjectileCleanupCount measure isn't touched here.
void BattleRuntimeStats::RecordProjectileCleanupBatch(int count, int64_t elapsedMs) {
    Snapshot& now = The<Tally>().now;
    SetWithPeak(now.lastProjectileCleanupBatchCount, now.peakProjectileCleanupBatchCount, count);
    SetWithPeak(now.lastProjectileCleanupBatchElapsedMs, now.peakProjectileCleanupBatchElapsedMs, elapsedMs);
}

void BattleRuntimeStats::RecordRoomCleanup(int64_t destroyElapsedMs, int64_t assetClearElapsedMs, int64_t gcElapsedMs,
                                           int64_t totalElapsedMs) {
    Tally& tally = TallyOfThisFrame();
    tally.Add(BattleMeasure::RoomCleanupCount)
        .Add(BattleMeasure::RoomCleanupDestroyElapsedMs, destroyElapsedMs)
        .Add(BattleMeasure::RoomCleanupAssetElapsedMs, assetClearElapsedMs);
    // The total time is taken as reported and not calculated from the three parts, so it may
    // differ from their sum.
    tally.Add(BattleMeasure::RoomCleanupGcElapsedMs, gcElapsedMs).Add(BattleMeasure::RoomCleanupTotalElapsedMs, totalElapsedMs);
}

}  // namespace tallivar
