#pragma once

#include "game/devtools/stats/BattleMeasure.h"

#include <array>
#include <cstdint>
#include <string>

namespace tallivar {

// Counts the work of a fight: in the current frame, in the worst frame of the run, and in the whole run. Reports are always collected, so
// each must be cheap. Negative counts and times count as 0.
class BattleRuntimeStats {
public:
    // All values at a moment.
    struct Snapshot {
        // Peaks only include completed frames. The few measures without a peak or total return 0 there.
        int64_t ThisFrame(BattleMeasure measure) const { return thisFrame[static_cast<size_t>(measure)]; }
        int64_t PeakPerFrame(BattleMeasure measure) const { return peakPerFrame[static_cast<size_t>(measure)]; }
        int64_t Total(BattleMeasure measure) const { return total[static_cast<size_t>(measure)]; }

        // Returns one line for the log.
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

    // A session is a run
    static void ResetSession();
    static void FinishSession();

    // Reading the values
    static Snapshot GetSnapshot();
    static Snapshot LastSessionSnapshot();
    static int TargetQueryCountThisFrame();

    // Numbers of active enemies and projectiles
    static void SetActiveEnemyCount(int count);
    static void SetActiveProjectileCount(int count);

    // Updates in every frame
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

    // Random choices, spawning and clean-up
    static void RecordRandomStuffSelection(int scannedCount, int candidateCount);
    static void RecordSpawnQueueBatch(int queueLengthBeforeBatch, int processedCount, int64_t elapsedMs);
    static void RecordEnemySpawnResult(bool success, bool isBoss, bool isSurviveTide, int64_t elapsedMs);
    static void RecordProjectileCleanup(int count = 1);
    static void RecordProjectileCleanupBatch(int count, int64_t elapsedMs);
    static void RecordRoomCleanup(int64_t destroyElapsedMs, int64_t assetClearElapsedMs, int64_t gcElapsedMs, int64_t totalElapsedMs);
};

}  // namespace tallivar
