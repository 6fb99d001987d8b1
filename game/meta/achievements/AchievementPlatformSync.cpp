/*
 * Sends achievement progress and unlocks to the active social platform, and remembers the last
 * value sent for each achievement so that small changes aren't reported again.
 */
#include "game/meta/achievements/AchievementPlatformSync.h"

#include <algorithm>

#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/Goal.h"
#include "game/services/platform/BaseSocialPlatform.h"
#include "game/services/platform/SocialManager.h"

namespace tallivar {

void AchievementPlatformSync::SendStat(const AchievementDefinition& definition, const AchievementProgress& record, bool force) {
    BaseSocialPlatform* platform = SocialManager::Instance()->ActivePlatform();
    if (!platform || !definition.ShouldSyncSteamStat()) return;
    const int target = definition.SteamStatMaxFromCfg();
    const int value = record.completed ? target : std::clamp(record.Progress, 0, target);

    if (const auto last = lastSent_.find(definition.id); !force && last != lastSent_.end()) {
        // With a target of 250 the step is 2: after 10 was sent, 11 is held back and 12 goes out.
        // Reaching the target needs a difference of just 1, so the final report isn't swallowed,
        // while an equal or lower value is still skipped.
        const int step = value == target ? 1 : std::max(1, target / 100);
        if (value - last->second < step) return;
    }
    platform->SetAchievementStat(definition.SteamStatIdFromCfg(), value);
    lastSent_[definition.id] = value;
}

void AchievementPlatformSync::Unlock(const AchievementDefinition& definition) const {
    BaseSocialPlatform* platform = SocialManager::Instance()->ActivePlatform();
    if (platform && definition.ShowOnSteamFromCfg()) platform->UnlockAchievement(definition.SteamAchievementIdFromCfg());
}

}  // namespace tallivar
