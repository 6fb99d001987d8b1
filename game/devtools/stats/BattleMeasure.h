#pragma once

#include <cstddef>

namespace tallivar {

// Values that are counted in each frame of a fight.
enum class BattleMeasure {
    // Searching for targets
    TargetQueryCount,
    TargetQueryCandidateCount,

    // Updates of enemies, which are limited for each frame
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

    // Widgets, projectiles and others that the `UpdateRunner` updates
    UpdateRunnerTickCount,
    UpdateRunnerSkippedCount,
    FixedUpdateRunnerTickCount,

    // Random choices for the shop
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

    // Clearing a room
    RoomCleanupCount,
    RoomCleanupDestroyElapsedMs,
    RoomCleanupAssetElapsedMs,
    RoomCleanupGcElapsedMs,
    RoomCleanupTotalElapsedMs,
};

inline constexpr size_t battleMeasureCount = static_cast<size_t>(BattleMeasure::RoomCleanupTotalElapsedMs) + 1;

}  // namespace tallivar
