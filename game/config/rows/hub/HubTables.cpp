/*
 * Describes the tables for progress between runs, and adds the few keys and lookups that they
 * need. Columns are tied to fields in the `Describe` methods, and marks name the other tables and
 * columns to which a cell refers. Rows that no single column identifies build a key from two of
 * them. The rewards of battle passes are also grouped by pass as their rows arrive, and kept
 * sorted by level, which the search for a single level depends on.
 */
#include "game/config/rows/hub/HubTables.h"

#include <algorithm>
#include <limits>

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void AchievementVO::Describe(Fields<AchievementVO>& f) {
    f("id", &AchievementVO::id);
    f("completeDesc", &AchievementVO::completeDesc).Mark(cell::TextId);
    f("title", &AchievementVO::title).Mark(cell::TextId);
    f("lockDesc", &AchievementVO::lockDesc).Mark(cell::TextId);
    f("unlockDesc", &AchievementVO::unlockDesc).Mark(cell::TextId);
    f("type", &AchievementVO::type).Mark(cell::AsNumber);
    f("tag", &AchievementVO::tag);
    f("rewardType", &AchievementVO::rewardType).Mark(cell::Goods);
    // Entries at the same position of `rewardType`, `rewardID` and `rewardNum` describe one
    // reward, so the lists must have equal lengths.
    f("rewardID", &AchievementVO::rewardID).Mark(cell::AsLongAs, "rewardType");
    f("rewardNum", &AchievementVO::rewardNum).Mark(cell::AsLongAs, "rewardType");
    f("show", &AchievementVO::show);
    f("autoReward", &AchievementVO::autoReward);
    f("sortRule", &AchievementVO::sortRule);
    f("steamAchievementId", &AchievementVO::steamAchievementId);
    f("steamStatId", &AchievementVO::steamStatId);
    f("showOnSteam", &AchievementVO::showOnSteam);
}
REGISTER_TABLE(AchievementCfg, "achievement", "{id}({title})");

void BattlePassVO::Describe(Fields<BattlePassVO>& f) {
    f("id", &BattlePassVO::id);
    f("name", &BattlePassVO::name).Mark(cell::TextId);
    f("maxLv", &BattlePassVO::maxLv);
    f("costID", &BattlePassVO::costID).Mark(cell::RowOf, "Commodity").Mark(cell::MayLack);
    f("needPurchase", &BattlePassVO::needPurchase);
    f("unlockCondition", &BattlePassVO::unlockCondition);
    f("icon", &BattlePassVO::icon).Mark(cell::Icon);
    f("showIcon", &BattlePassVO::showIcon).Mark(cell::Icon);
    f("battlePassComponentPath", &BattlePassVO::battlePassComponentPath);
    f("battlePassPurchaseComponentPath", &BattlePassVO::battlePassPurchaseComponentPath);
    f("needTokenID", &BattlePassVO::needTokenID).Mark(cell::RowOf, "token");
}
REGISTER_TABLE(BattlePassCfg, "BattlePass", "{id}({maxLv})");

void BattlePassQuestVO::Describe(Fields<BattlePassQuestVO>& f) {
    f("id", &BattlePassQuestVO::id);
    f("completeDesc", &BattlePassQuestVO::completeDesc).Mark(cell::TextId);
    f("title", &BattlePassQuestVO::title).Mark(cell::TextId);
    f("rewardNum", &BattlePassQuestVO::rewardNum);
    f("isHighDifficulty", &BattlePassQuestVO::isHighDifficulty);
}
REGISTER_TABLE(BattlePassQuestCfg, "BattlePassQuest", "{id}({title})");

void BattlePassRewardVO::Describe(Fields<BattlePassRewardVO>& f) {
    // This is the id of the pass, so it repeats for each of its levels and can't identify a row by
    // itself. `Key` adds the level for that reason.
    f("id", &BattlePassRewardVO::id).Mark(cell::RowOf, "BattlePass");
    f("level", &BattlePassRewardVO::level);
    f("exp", &BattlePassRewardVO::exp);
    f("isNormalGrandReward", &BattlePassRewardVO::isNormalGrandReward);
    f("normalRewardType", &BattlePassRewardVO::normalRewardType).Mark(cell::Goods);
    f("normalRewardID", &BattlePassRewardVO::normalRewardID);
    f("normalRewardNum", &BattlePassRewardVO::normalRewardNum);
    f("normalRewardSlotType", &BattlePassRewardVO::normalRewardSlotType);
    f("isPrimeGrandReward", &BattlePassRewardVO::isPrimeGrandReward);
    f("primeRewardType", &BattlePassRewardVO::primeRewardType).Mark(cell::Goods);
    f("primeRewardID", &BattlePassRewardVO::primeRewardID);
    f("primeRewardNum", &BattlePassRewardVO::primeRewardNum);
    f("primeRewardSlotType", &BattlePassRewardVO::primeRewardSlotType);
}
REGISTER_TABLE(BattlePassRewardCfg, "BattlePassReward", "{id}({level})");

// Level 15 of pass 2 has the key "2_15". Without the separator, level 12 of pass 1 and level 2 of
// pass 11 would both become "112".
std::string BattlePassRewardVO::Key() const { return Format("{0}_{1}", id, level); }

// Finds the first row above `level` by binary search, then checks whether the row before it
// matches exactly. With levels 1, 2 and 4, a search for 3 stops at 4 and finds 2 before it, so the
// result is null. The comparison with `begin()` covers an empty list and a level below the first
// one, where there is no row before. If several rows share a level, the last of them is returned.
const BattlePassRewardVO* BattlePassRewardCfg::GetLevelReward(int battlePassId, int level) const {
    const RowList& rows = GetLevelRewards(battlePassId);
    const auto behind = std::ranges::upper_bound(rows, level, {}, &BattlePassRewardVO::level);
    return behind != rows.begin() && behind[-1]->level == level ? behind[-1] : nullptr;
}

// Inserts the row behind those with a lower or equal level, so the file needn't be sorted: levels
// 1, 3, 2 end up as 1, 2, 3, and equal levels keep their order of arrival. The list holds pointers
// to the rows, not copies, so it must be cleared in `OnReset` before they go away.
void BattlePassRewardCfg::OnRow(const BattlePassRewardVO& row) {
    RowList& rows = byPass_[row.id];
    rows.insert(std::ranges::upper_bound(rows, row.level, {}, &BattlePassRewardVO::level), &row);
}

void HandbookVO::Describe(Fields<HandbookVO>& f) {
    f("type", &HandbookVO::type);
    f("id", &HandbookVO::id);
    f("tags", &HandbookVO::tags).Mark(cell::TextId);
    f("sortRule", &HandbookVO::sortRule);
}
REGISTER_TABLE(HandbookCfg, "Handbook", "{type}#{id}");

// The type is part of the key because a hero and an enhancement may have the same id. A type
// without a name is formatted directly instead, since an empty name would give keys such as "_7"
// for different types.
std::string HandbookVO::Key() const {
    return NameOfMember(type).empty() ? Format("{0}_{1}", type, id) : Format("{0}_{1}", NameOfMember(type), id);
}

void HandbookEnhanceTagSortVO::Describe(Fields<HandbookEnhanceTagSortVO>& f) {
    f("tag", &HandbookEnhanceTagSortVO::tag).Mark(cell::TextId);
    f("sortRule", &HandbookEnhanceTagSortVO::sortRule);
}
REGISTER_TABLE(HandbookEnhanceTagSortCfg, "HandbookEnhanceTagSort", "{sortRule}_{@tag}({tag})");

// `sortRule` is set in both cases, so a caller can sort by it without looking at the result. The
// row is fetched only after `HasData` has confirmed it, because its pointer is used without a test
// for null.
bool HandbookEnhanceTagSortCfg::TryGetSortRule(std::string_view tag, int& sortRule) const {
    const bool listed = HasData(tag);
    sortRule = listed ? GetData(tag)->sortRule : std::numeric_limits<int>::max();
    return listed;
}

void DrinkVO::Describe(Fields<DrinkVO>& f) {
    f("id", &DrinkVO::id);
    f("name", &DrinkVO::name).Mark(cell::TextId);
    f("describe", &DrinkVO::describe).Mark(cell::TextId);
    f("quality", &DrinkVO::quality);
    f("icon", &DrinkVO::icon).Mark(cell::Icon);
    f("buffID", &DrinkVO::buffID).Mark(cell::RowOf, "Buff");
    f("priceTypes", &DrinkVO::priceTypes).Mark(cell::Goods);
    f("priceIDs", &DrinkVO::priceIDs).Mark(cell::AsLongAs, "priceTypes");
    f("priceNums", &DrinkVO::priceNums).Mark(cell::AsLongAs, "priceTypes");
}
REGISTER_TABLE(DrinkCfg, "Drink", "{id}({name})");

void DrinkCollectionVO::Describe(Fields<DrinkCollectionVO>& f) {
    f("id", &DrinkCollectionVO::id);
    f("name", &DrinkCollectionVO::name).Mark(cell::TextId);
    f("describe", &DrinkCollectionVO::describe).Mark(cell::TextId);
    f("quality", &DrinkCollectionVO::quality);
    f("icon", &DrinkCollectionVO::icon).Mark(cell::Icon);
    f("buffID", &DrinkCollectionVO::buffID).Mark(cell::RowOf, "Buff");
    // These are the drinks that belong to the collection, while `buffID` refers to the
    // collection's own buffs and not to those of its drinks.
    f("idList", &DrinkCollectionVO::idList).Mark(cell::RowOf, "Drink");
}
REGISTER_TABLE(DrinkCollectionCfg, "DrinkCollection", "{id}({name})");

void LaohujiRewardVO::Describe(Fields<LaohujiRewardVO>& f) {
    f("id", &LaohujiRewardVO::id);
    f("Number1", &LaohujiRewardVO::Number1);
    f("Number2", &LaohujiRewardVO::Number2);
    f("Number3", &LaohujiRewardVO::Number3);
    f("stuffTypeList", &LaohujiRewardVO::stuffTypeList).Mark(cell::Goods);
    f("stuffIDList", &LaohujiRewardVO::stuffIDList).Mark(cell::AsLongAs, "stuffTypeList");
    f("stuffNumList", &LaohujiRewardVO::stuffNumList).Mark(cell::AsLongAs, "stuffTypeList");
}
REGISTER_TABLE(LaohujiRewardCfg, "LaohujiReward", "{id}");

}  // namespace tallivar
