/*
 * Builds display lists from the achievement manager: each definition becomes a snapshot of its
 * current state, which is filtered, sorted and, if asked, reversed. The short list takes the same
 * path with claimed entries switched off, then cuts the result. A snapshot points to its
 * definition instead of copying it, so the definition must outlive the list.
 */
#include "game/meta/achievements/AchievementViews.h"

#include <algorithm>
#include <tuple>

#include "game/common/Lists.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/AchievementManager.h"

namespace tallivar {
namespace {

bool IsShownBy(const AchievementViewFilter& filter, const AchievementShowData& view) {
    const AchievementDefinition& definition = *view.def;
    // This test comes first because the sortRule key in SortViews later reads the row without
    // checking that it exists.
    if (!definition.HasConfigRow() || definition.IsHiddenFromCfg()) return false;
    if (filter.extraPredicate && !filter.extraPredicate(definition)) return false;
    if (!filter.anyTag.empty() && !ContainsAny(filter.anyTag, definition.TagFromCfg())) return false;
    if (view.state == AchievementClaimState::Claimed) return filter.claimed;
    return view.IsClaimable() ? filter.completedUnclaimed : filter.inProgress;
}

void SortViews(std::vector<AchievementShowData>& views, AchievementSortBy sortBy) {
    using View = const AchievementShowData&;
    // The stable sort keeps the manager's order for equal keys. As false sorts before true,
    // `!IsClaimable()` puts claimable entries first, and the negated ratio puts 0.9 ahead of 0.4.
    const auto sort = [&](const auto& keyOf) { std::ranges::stable_sort(views, {}, keyOf); };
    switch (sortBy) {
        case AchievementSortBy::ClaimableFirst_ThenProgressDesc:
            return sort([](View view) { return std::tuple(!view.IsClaimable(), -view.ratio, view.def->Title()); });
        case AchievementSortBy::State:
            return sort([](View view) { return std::tuple(!view.IsClaimable(), view.state, view.def->Title()); });
        case AchievementSortBy::ProgressDesc: return sort([](View view) { return std::tuple(-view.ratio, view.def->Title()); });
        case AchievementSortBy::IdAsc: return sort([](View view) { return view.def->id; });
        case AchievementSortBy::ClaimableFirst_ThenSortRule_ThenProgressDesc:
            return sort([](View view) { return std::tuple(!view.IsClaimable(), view.def->Config()->sortRule, -view.ratio, view.def->id); });
    }
}

}  // namespace

AchievementShowData AchievementShowData::From(const AchievementDefinition& definition) {
    const AchievementManager& manager = *AchievementManager::Instance();
    // Completed entries show the full target and a ratio of 1, whatever progress the manager holds
    // for them.
    if (manager.IsCompleted(definition.id)) return {&definition, manager.GetState(definition.id), definition.targetValue, 1};
    return {&definition, manager.GetState(definition.id), manager.GetProgressValue(definition.id),
            manager.GetProgressRatio01(definition.id)};
}

std::vector<AchievementShowData> FillAchievementViews(const AchievementViewFilter& filter, AchievementSortBy sortBy, bool ascending) {
    std::vector<AchievementShowData> views;
    for (const AchievementDefinition* definition : AchievementManager::Instance()->Definitions()) {
        const AchievementShowData view = AchievementShowData::From(*definition);
        if (IsShownBy(filter, view)) views.push_back(view);
    }
    SortViews(views, sortBy);
    // Turns the whole order round, so a claimable-first sort then ends with the claimable entries.
    if (!ascending) std::ranges::reverse(views);
    return views;
}

std::vector<AchievementShowData> BuildShortTargets(int maxCount, AchievementViewFilter filter) {
    filter.claimed = false;
    auto views = FillAchievementViews(filter, AchievementSortBy::ClaimableFirst_ThenSortRule_ThenProgressDesc);
    // A negative maxCount is below every size, so it gets here too and gives an empty list.
    if (std::ssize(views) > maxCount) views.resize(std::max(maxCount, 0));
    return views;
}

}  // namespace tallivar
