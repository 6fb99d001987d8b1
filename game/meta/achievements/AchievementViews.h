// Lists of achievements for display. Hidden ones never appear in them.
#pragma once

#include <functional>
#include <vector>

#include "game/config/enums/HubKinds.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/Goal.h"

namespace tallivar {

// An achievement as it stands now.
struct AchievementShowData {
    static AchievementShowData From(const AchievementDefinition& definition);

    bool IsClaimable() const { return state == AchievementClaimState::CompletedUnclaimed; }

    const AchievementDefinition* def = nullptr;
    AchievementClaimState state = AchievementClaimState::InProgress;
    int progress = 0;  // exactly the target, once it is completed
    float ratio = 0;
};

struct AchievementViewFilter {
    bool inProgress = true, completedUnclaimed = true, claimed = true;
    std::vector<AchievementTag> anyTag;  // empty for all
    std::function<bool(const AchievementDefinition&)> extraPredicate;
};

enum class AchievementSortBy { ClaimableFirst_ThenProgressDesc, State, ProgressDesc, IdAsc, ClaimableFirst_ThenSortRule_ThenProgressDesc };

std::vector<AchievementShowData> FillAchievementViews(const AchievementViewFilter& filter, AchievementSortBy sortBy, bool ascending = true);
// What to claim or to do next.
std::vector<AchievementShowData> BuildShortTargets(int maxCount, AchievementViewFilter filter = {});

}  // namespace tallivar
