#pragma once

#include "game/devtools/stats/BattleMeasure.h"

#include <array>
#include <cstdint>
#include <string>

namespace tallivar {

// Counts the work of a fight: in the current frame, in the worst frame of the run, and in the whole run. This is always switched on, so
// each function must be fast. Negative counts and times count as 0.
class BattleRuntimeStats {
public:
    // A copy of all values at one moment.
    struct Snapshot {
        // Return a value in the current frame, in the worst frame and in the whole run. Only completed frames count for the worst one. A
        // few measures have no worst frame or no sum, and return 0 there.
        int64_t ThisFrame(BattleMeasure measure) const { return thisFrame[static_cast<size_t>(measure)]; }
        int64_t PeakPerFrame(BattleMeasure measure) const { return peakPerFrame[static_cast<size_t>(measure)]; }
        int64_t Total(BattleMeasure measure) const { return total[static_cast<size_t>(measure)]; }

        // Returns all values as one line for the log.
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

    // Start and end the counting for a run
    static void ResetSession();
    static void FinishSession();

    // Return the values of the current run, or of the last one
    static Snapshot GetSnapshot();
    static Snapshot LastSessionSnapshot();
    static int TargetQueryCountThisFrame();

    // Set how many enemies and projectiles are active
    static void SetActiveEnemyCount(int count);
    static void SetActiveProjectileCount(int count);

    // Count work that is done in every frame
    static void RecordTargetQuery(int candidateCount);
    static void RecordEnemyLogicTick(int candidateCount, int processedCount);
    static void RecordEnemyFixedTick(int candidateCount, int processedCount);
    static void RecordBuffTick(int entityTickCount);
    static void RecordBuffEffectUpdate(int effectUpdateCount);
    static void RecordSkillTick(int cooldownTickCount, int passiveCandidateCount, int passiveTickCount);
    static void RecordUpdateRunnerTick(int processedCount, int skippedCount);
    static void RecordFixedUpdateRunnerTick(int processedCount);

    // Count sounds that are played and assets that are loaded
    static void RecordAudioClipRequest(bool preloadHit, bool clipAvailable);
    static void RecordSceneAudioScan(bool cacheHit, int audioIdCount, int64_t elapsedMs);
    static void RecordRoomAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordConfigAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordProjectileAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordSkillEntityAudioWarmup(int audioIdCount, int64_t elapsedMs);
    static void RecordSyncLoadWarning();

    // Count random choices for the shop, new creatures, projectiles that are removed, and rooms that are cleared
    static void RecordRandomStuffSelection(int scannedCount, int candidateCount);
    static void RecordSpawnQueueBatch(int queueLengthBeforeBatch, int processedCount, int64_t elapsedMs);
    static void RecordEnemySpawnResult(bool success, bool isBoss, bool isSurviveTide, int64_t elapsedMs);
    static void RecordProjectileCleanup(int count = 1);
    static void RecordProjectileCleanupBatch(int count, int64_t elapsedMs);
    static void RecordRoomCleanup(int64_t destroyElapsedMs, int64_t assetClearElapsedMs, int64_t gcElapsedMs, int64_t totalElapsedMs);
};

}  // namespace tallivar
