/*
 * Keeps the talents in numbered lines, sells their levels for coins and collects the effects of
 * those that have a level. The table supplies the default layout, and loading merges it into the
 * saved talents. A talent is addressed by its line and its `posIndex`. Its level then selects an
 * entry from the lists in its table row, both for the cost and for the effect.
 */
#include "game/state/progress/TalentManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/state/progress/TokenManager.h"

namespace tallivar {
namespace {

constexpr int talentSetRow = 1;

// Returns the list's value for a level. A save may contain a level beyond the end of the list.
std::optional<int> ForLevel(const TalentVO& row, const std::vector<int>& list, std::int64_t level) {
    // Levels count from 1 but the list from 0, so level 3 reads `list[2]`. In a list of 5, levels
    // 0 and 6 give no value.
    if (level >= 1 && level <= std::ssize(list)) return list[level - 1];
    Log::Error("Talent {0} has no level {1}.", row.id, level);
    return std::nullopt;
}

auto* FindTalent(auto& talentSet, int index, int pos) {
    const auto line = talentSet.find(index);
    // Returns a null pointer of the same type as the other return, which the deduced return type
    // requires. That type is const when the set is const.
    if (line == talentSet.end()) return decltype(line->second.data()){};
    // Searches by `posIndex`, not by place in the vector, because loading appends missing talents
    // at the end of a line.
    const auto found = std::ranges::find(line->second, pos, &TalentData::posIndex);
    return found == line->second.end() ? nullptr : &*found;
}

}  // namespace

void TalentData::Describe(Fields<TalentData>& f) {
    f("posIndex", &TalentData::posIndex);
    f("TalentID", &TalentData::TalentID);
    f("Lv", &TalentData::Lv);
}

const TalentVO* TalentData::Config() const { return TalentCfg::Instance().GetData(TalentID); }

std::optional<int> TalentData::ActiveAffixesID() const {
    if (Lv < 1) {
        Log::Error("想要获取0级的词缀效果");  // a talent of level 0 has no rule
        return std::nullopt;
    }
    const TalentVO* row = Config();
    return row ? ForLevel(*row, row->affixesIDList, Lv) : std::nullopt;
}

std::vector<int> TalentData::GetActiveAffixesEffect() const {
    const std::optional<int> id = ActiveAffixesID();
    const AffixesVO* row = id ? AffixesCfg::Instance().GetData(*id) : nullptr;
    // A missing level, id or row ends in an empty list, so callers need no check of their own.
    return row ? std::vector<int>(row->EffectList.begin(), row->EffectList.end()) : std::vector<int>();
}

std::vector<int> TalentManager::GetAllActiveAffixesEffect() const {
    std::vector<int> ruleIds;
    for (const auto& [index, line] : talentSet_) {
        for (const TalentData& talent : line) {
            // Level 0 is skipped here because `ActiveAffixesID` would log an error for it.
            if (talent.Lv > 0) std::ranges::copy(talent.GetActiveAffixesEffect(), std::back_inserter(ruleIds));
        }
    }
    return ruleIds;
}

TalentManager::TalentSet TalentManager::CreateDefaultTalentSet() {
    const TalentSetVO* row = TalentSetCfg::Instance().GetData(talentSetRow);
    if (!row) return {};

    TalentSet talents;
    int index = 0;
    for (const std::vector<int>* ids : {&row->talent1List, &row->talent2List, &row->talent3List}) {
        for (int pos = 0; pos < std::ssize(*ids); ++pos) talents[index].push_back({.posIndex = pos, .TalentID = (*ids)[pos]});
        ++index;
    }
    return talents;
}

const TalentData* TalentManager::GetTalentData(int index, int pos) const { return FindTalent(talentSet_, index, pos); }

int TalentManager::GetTalentLv(int index, int pos) const {
    const TalentData* talent = GetTalentData(index, pos);
    // A talent whose row is gone from the table counts as level 0, whatever level was saved.
    return talent && talent->Config() ? talent->Lv : 0;
}

bool TalentManager::RequestUpgradeTalent(int index, int pos) {
    TalentData* talent = FindTalent(talentSet_, index, pos);
    const TalentVO* row = talent ? talent->Config() : nullptr;
    if (!row) return false;
    if (talent->Lv >= row->maxLv) {
        Log::Error("想要强化已经满级的天赋");  // the talent is at its last level
        return false;
    }

    // The cost is that of the level to be reached: a talent at level 2 pays `upgradeCost[2]`, the
    // third entry. Every refusal comes before the first change, so a false result leaves level and
    // coins as they were.
    const std::optional<int> cost = ForLevel(*row, row->upgradeCost, talent->Lv + 1);
    if (!cost) return false;
    TokenManager& purse = *TokenManager::Instance();
    if (purse.GetToken(TokenType::Coin) < *cost) {
        Log::Error("金币不足");  // the player has too little coin
        return false;
    }

    // Changes the level first. Listeners to the payment then see the new level, and can't buy it again.
    ++talent->Lv;
    MarkDirty();
    purse.Add(TokenType::Coin, -*cost);
    return true;
}

void TalentManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "talentSet", talentSet_); }

void TalentManager::OnDeExpose(const ISaveData& leaf) {
    if (ReadEntry(leaf, "talentSet", talentSet_) != Entry::Read) {
        talentSet_.clear();
        MarkDirty();
    }

    // Adds the talents that the table has but the save lacks. With an unreadable save, that is the
    // whole default set. A talent already at that position keeps its saved id and level.
    for (const auto& [index, line] : CreateDefaultTalentSet()) {
        for (const TalentData& talent : line) {
            if (FindTalent(talentSet_, index, talent.posIndex)) continue;
            talentSet_[index].push_back(talent);
            MarkDirty();
        }
    }
}

}  // namespace tallivar
