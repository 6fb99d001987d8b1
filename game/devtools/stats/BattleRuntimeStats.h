#pragma once

#include "game/devtools/stats/BattleMeasure.h"

#include <array>
#include <cstdint>
#include <string>

namespace tallivar {

// How much work the fight does: in the frame under way, in the worst frame of the run, and in the whole run. Everything reports here,
// always, so a report is a comparison and a few additions. Negative counts and times count as 0.
class BattleRuntimeStats {
public:
    // Every figure at one moment.
    struct Snapshot {
        // A peak covers finished frames only. The few measures that keep no peak or no total answer 0 there.
        int64_t ThisFrame(BattleMeasure measure) const { return thisFrame[static_cast<size_t>(measure)]; }
        int64_t PeakPerFrame(BattleMeasure measure) const { return peakPerFrame[static_cast<size_t>(measure)]; }
        int64_t Total(BattleMeasure measure) const { return total[static_cast<size_t>(measure)]; }

        // One line for the log.
        std::string ToString() const;

        std::array<int64_t, battleMeasureCount> thisFrame{};
        std::array<int64_t, battleMeasureCount> peakPerFrame{};
        std::array<int64_t, battleMeasureCount> total{};

        int activeEnemyCount = 0;
        int peakActiveEnemyCount = 0;
        int activeProjectileCount = 0;
        int peakActiveProjectileCount = 0;
        int syncLoadWarningCount = 0;
        int lastProjectileCleanupBatchCount = 0;
        int peakProjectileCleanupBatchCount = 0;
        int64_t lastProjectileCleanupBatchElapsedMs = 0;
        int64_t peakProjectileCleanupBatchElapsedMs = 0;
    };

    // A session is one run
    static void ResetSession();
    static void FinishSession();

    // Reading
    static Snapshot GetSnapshot();
    static Snapshot LastSessionSnapshot();
    static int TargetQueryCountThisFrame();

    // Who is on the field
    static void SetActiveEnemyCount(int count);
    static void SetActiveProjectileCount(int count);

    // Work in every frame
    static void RecordTargetQuery(int candidateCount);
    static void RecordEnemyLogicTick(int candidateCount, int processedCount);
    static void RecordEnemyFixedTick(int candidateCount, int processedCount);
    static void RecordBuffTick(int entityTickCount);
    static void RecordBuffEffectUpdate(int effectUpdateCount);
    static void RecordSkillTick(int cooldownTickCount, int passiveCandidateCount, int passiveTickCount);
    static void RecordUpdateRunnerTick(int processedCount, int skippedCount);
    static void RecordFixedUpdateRunnerTick(int processedCount);

    // Sound and loading
    static void RecordAudioClipRequest(bool preloadHit, bool clipAvailable);
    static void RecordSceneAudioScan(bool cacheHit, int audioIdCount, int64_t elapsedMs);
    static void RecordRoomAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordConfigAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordProjectileAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordSkillEntityAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordSyncLoadWarning();

    // Things that come and go
    static void RecordRandomStuffSelection(int scannedCount, int candidateCount);
    static void RecordSpawnQueueBatch(int queueLengthBeforeBatch, int processedCount, int64_t elapsedMs);
    static void RecordEnemySpawnResult(bool success, bool isBoss, bool isSurviveTide, int64_t elapsedMs);
    static void RecordProjectileCleanup(int count = 1);
    static void RecordProjectileCleanupBatch(int count, int64_t elapsedMs);
    static void RecordRoomCleanup(int64_t destroyElapsedMs, int64_t assetClearElapsedMs, int64_t gcElapsedMs, int64_t totalElapsedMs);
};

}  // namespace tallivar
