#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/HubKinds.h"
#include "game/meta/achievements/Goal.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {

struct UnlockFormula;

// The states of an entry. The UIControllers that show a state have their pages in the same order.
enum class HandbookEntryState { Locked, ForSale, Owned };

// A hero, one of its special attacks, or a module. Contains the state and the language at the time of the query.
struct HandbookEntry {
    HandbookEntryState State() const;

    StuffType Kind{};  // Hero, HeroSkill or Enhance
    int Id = 0;
    std::string Title, Subtitle, Icon;
    bool IsUnlocked = false, IsPurchased = false;
    const UnlockFormula* unlockFormula = nullptr;  // belongs to the entry's row in the table
    Stuff cost;
    std::vector<std::string> Tags;  // text ids
    int SortRule = 0;
    std::vector<HandbookEntry> Children;  // a hero's special attacks
};

struct HandbookQuery {
    enum class SortBy { Default, TitleAsc, UnlockedFirst, IdAsc };

    std::string search;            // searched in titles, subtitles and names of tags, ignoring case
    std::set<std::string> allTag;  // text ids; only entries with all these tags are found
    bool includeLocked = true;
    SortBy sortBy = SortBy::Default;
};

// An achievement for display as a line of the handbook. Currently not shown anywhere.
struct HandbookAchievementVM {
    const std::string& CurrentDemandText() const;

    int achievementId = 0;
    std::string title, lockDesc, unlockDesc, completeDesc;
    int targetValue = 0, currentValue = 0;
    std::vector<Stuff> rewards;
    float ratio01 = 0;
    AchievementClaimState claimState = AchievementClaimState::InProgress;
    bool canClaim = false;
};

}  // namespace tallivar
