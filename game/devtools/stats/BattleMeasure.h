#pragma once

#include <cstddef>

namespace tallivar {

// The kinds of work that a fight counts, frame by frame.
enum class BattleMeasure {
    // Looking for targets
    TargetQueryCount,
    TargetQueryCandidateCount,

    // Enemies under their budgets
    EnemyLogicTickCandidateCount,
    EnemyLogicTickProcessedCount,
    EnemyLogicTickSkippedCount,
    EnemyFixedTickCandidateCount,
    EnemyFixedTickProcessedCount,
    EnemyFixedTickSkippedCount,

    // Projectiles, buffs and skills
    ProjectileCleanupCount,
    BuffManagerTickCount,
    BuffEntityTickCount,
    BuffEffectUpdateCount,
    SkillManagerTickCount,
    SkillCooldownTickCount,
    SkillPassiveCandidateCount,
    SkillPassiveTickCount,
    SkillPassiveSkippedCount,

    // The tick list
    UpdateRunnerTickCount,
    UpdateRunnerSkippedCount,
    FixedUpdateRunnerTickCount,

    // The shop's draws
    RandomStuffSelectionCount,
    RandomStuffSelectionScanCount,
    RandomStuffSelectionCandidateCount,

    // Sound and its warm-ups
    AudioClipRequestCount,
    AudioClipPreloadHitCount,
    AudioClipPreloadMissCount,
    AudioClipNullResultCount,
    SceneAudioScanCount,
    SceneAudioScanCacheHitCount,
    SceneAudioScanAudioIdCount,
    SceneAudioScanElapsedMs,
    RoomAudioWarmupCount,
    RoomAudioWarmupAudioIdCount,
    RoomAudioWarmupElapsedMs,
    ConfigAudioWarmupCount,
    ConfigAudioWarmupAudioIdCount,
    ConfigAudioWarmupElapsedMs,
    ProjectileAudioWarmupCount,
    ProjectileAudioWarmupAudioIdCount,
    ProjectileAudioWarmupElapsedMs,
    SkillEntityAudioWarmupCount,
    SkillEntityAudioWarmupAudioIdCount,
    SkillEntityAudioWarmupElapsedMs,

    // Spawning
    SpawnQueueBatchCount,
    SpawnQueueLengthCount,
    SpawnQueueProcessedCount,
    SpawnQueueBatchElapsedMs,
    EnemySpawnSuccessCount,
    EnemySpawnFailedCount,
    EnemySpawnBossCount,
    EnemySpawnNormalCount,
    EnemySpawnSurviveTideCount,
    EnemySpawnElapsedMs,

    // Clearing a room away
    RoomCleanupCount,
    RoomCleanupDestroyElapsedMs,
    RoomCleanupAssetElapsedMs,
    RoomCleanupGcElapsedMs,
    RoomCleanupTotalElapsedMs,
};

inline constexpr size_t battleMeasureCount = static_cast<size_t>(BattleMeasure::RoomCleanupTotalElapsedMs) + 1;

}  // namespace tallivar
