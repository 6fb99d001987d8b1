// Lists of achievements for display. They never contain hidden achievements.
#pragma once

#include <functional>
#include <vector>

#include "game/config/enums/HubKinds.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/Goal.h"

namespace tallivar {

// The current state of an achievement.
struct AchievementShowData {
    static AchievementShowData From(const AchievementDefinition& definition);

    bool IsClaimable() const { return state == AchievementClaimState::CompletedUnclaimed; }

    const AchievementDefinition* def = nullptr;
    AchievementClaimState state = AchievementClaimState::InProgress;
    int progress = 0;  // equal to the achievement's target once it is completed
    float ratio = 0;
};

struct AchievementViewFilter {
    bool inProgress = true, completedUnclaimed = true, claimed = true;
    std::vector<AchievementTag> anyTag;  // achievements with any of these tags; all achievements if empty
    std::function<bool(const AchievementDefinition&)> extraPredicate;
};

enum class AchievementSortBy { ClaimableFirst_ThenProgressDesc, State, ProgressDesc, IdAsc, ClaimableFirst_ThenSortRule_ThenProgressDesc };

std::vector<AchievementShowData> FillAchievementViews(const AchievementViewFilter& filter, AchievementSortBy sortBy, bool ascending = true);
// Returns the achievements that can be claimed, followed by those in progress.
std::vector<AchievementShowData> BuildShortTargets(int maxCount, AchievementViewFilter filter = {});

}  // namespace tallivar
