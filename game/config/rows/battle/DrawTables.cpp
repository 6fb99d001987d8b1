/*
 * Ties table columns to the fields of their rows and turns compact cell text into filters, ranges
 * and amounts for random draws. FromCells derives values from columns that must already be filled,
 * and reports text it can't parse as a complaint about the cell. OnRow files a pointer to the row
 * in an index, which the lookups then read, so the rows must stay in place until OnReset clears
 * it. Entries within a cell have a matching OnRead and OnWrite, which must agree on the order of
 * the parts.
 */
#include "game/config/rows/battle/DrawTables.h"

#include <stdexcept>

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/common/Lists.h"
#include "game/common/text/Text.h"
#include "game/config/table/CSVLine.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {
namespace {

// The brackets are dropped before the split. A single number is both the first and the last piece,
// so "[3]" becomes {3, 3} and "[2,3]" becomes {2, 3}. A piece that isn't a number throws, which
// ends up as a complaint in ShopRefreshDataVO::FromCells.
std::optional<RangeInt> ParseSlotRange(std::string text) {
    std::erase_if(text, [](char sign) { return sign == '[' || sign == ']'; });
    const std::vector<std::string_view> ends = SplitText(text, ',');
    if (ends.size() > 2) return std::nullopt;
    const std::optional<int> fewest = TryToInt32(ends.front()), most = TryToInt32(ends.back());
    if (!fewest || !most) throw std::invalid_argument("a number of slots is written [3] or [2,3]");
    return RangeInt{*fewest, *most};
}

// Unlike a number of slots, an amount needs both ends: "(0,2)" gives a range, but "(2)" gives
// nullopt, and so does an end that isn't a number. It doesn't throw; the caller has to refuse the
// cell.
std::optional<Vec2Int> ParseAmountRange(std::string text) {
    std::erase_if(text, [](char sign) { return sign == '(' || sign == ')'; });
    const std::vector<std::string_view> ends = SplitText(text, ',');
    const std::optional<float> from = TryToFloat(ends[0]), to = ends.size() > 1 ? TryToFloat(ends[1]) : std::nullopt;
    return from && to ? std::optional(Vec2Int(*from, *to)) : std::nullopt;
}

}  // namespace

void RandomStuffDataVO::Describe(Fields<RandomStuffDataVO>& f) {
    f("id", &RandomStuffDataVO::id);
    f("Weight", &RandomStuffDataVO::Weight);
    f("maxCount", &RandomStuffDataVO::maxCount);
    f("isUnique", &RandomStuffDataVO::isUnique);
    f("enhanceID", &RandomStuffDataVO::enhanceID).Mark(cell::RowOf, "EnhanceTemplate");
    f("tags", &RandomStuffDataVO::tags);
}
REGISTER_TABLE(RandomStuffDataCfg, "RandomStuffData", "{id}({enhanceID})");

// An item with all the required tags is in the list of each of them, so any one list is enough and
// the shortest saves the most filtering. With lists of 40 and 5 rows, the one with 5 is returned.
// Empty tags are skipped; if no other tag remains, the whole table is the candidate list.
const RandomStuffDataCfg::RowList& RandomStuffDataCfg::GetSmallestCandidateListByTags(std::span<const std::string> requiredTags) const {
    const RowList* smallest = nullptr;
    for (const std::string& tag : requiredTags) {
        if (tag.empty()) continue;
        const RowList& rows = RowsUnder(byTag_, tag);
        if (!smallest || rows.size() < smallest->size()) smallest = &rows;
    }
    return smallest ? *smallest : ConfigList();
}

// A row is filed once under each of its tags. A row without tags is in no list here and is found
// only through the whole table.
void RandomStuffDataCfg::OnRow(const RandomStuffDataVO& row) {
    for (const std::string& tag : row.tags) byTag_[tag].push_back(&row);
}

void RandomTagDataVO::Describe(Fields<RandomTagDataVO>& f) {
    f("id", &RandomTagDataVO::id);
    f("tags", &RandomTagDataVO::tags);
    f("weight", &RandomTagDataVO::weight);
    // Has no column of its own because FromCells computes it from `tags`.
    f("tagFilters", &RandomTagDataVO::tagFilters).Mark(cell::NoColumn);
}
REGISTER_TABLE(RandomTagDataCfg, "RandomTagData", "{id}");

// Several rows can share an id, so the key needs the filter's text as well.
std::string RandomTagDataVO::Key() const { return Format("{0}_{1}", id, tags); }

void RandomTagDataVO::FromCells(const CSVLine& line) {
    try {
        // An unreadable filter must not let everything through, so it is replaced by one that
        // passes nothing. The row stays in the table with its weight and can still be chosen by
        // GetRandomTagDataById.
        tagFilters = TagFilter::Parse(tags);
    } catch (const std::invalid_argument& error) {
        tagFilters = TagFilter::PassingNothing();
        line.Complain("tags", Format("\"{0}\" is no filter: {1}", tags, error.what()));
    }
}

const RandomTagDataVO* RandomTagDataCfg::GetRandomTagDataById(int id) const { return GetRandomByOdd(GetTagDataById(id)); }

void RandomTagDataCfg::OnRow(const RandomTagDataVO& row) { byId_[row.id].push_back(&row); }

void RangeInt::Describe(Fields<RangeInt>& f) {
    f("start", &RangeInt::start);
    f("length", &RangeInt::length);
}

void ShopRefreshDataVO::ShopSlotRule::Describe(Fields<ShopSlotRule>& f) {
    f("tagFilter", &ShopSlotRule::tagFilter);
    f("range", &ShopSlotRule::range);
}

// "战斗#[2,3]" splits into the filter "战斗" and the range {2, 3}; without a '#', the range stays
// unset. Errors from either half are passed on to the caller.
ShopRefreshDataVO::ShopSlotRule ShopRefreshDataVO::ShopSlotRule::Parse(std::string_view text) {
    const std::vector<std::string_view> pieces = SplitText(text, '#');
    return {TagFilter::Parse(pieces[0]), pieces.size() > 1 ? ParseSlotRange(std::string(pieces[1])) : std::nullopt};
}

void ShopRefreshDataVO::Describe(Fields<ShopRefreshDataVO>& f) {
    f("lv", &ShopRefreshDataVO::lv);
    f("tagRule", &ShopRefreshDataVO::tagRule).Mark(cell::RowOf, "RandomTagData");
    f("slotRule", &ShopRefreshDataVO::slotRule);
    f("slotRules", &ShopRefreshDataVO::slotRules).Mark(cell::NoColumn);
}
REGISTER_TABLE(ShopRefreshDataCfg, "ShopRefreshData", "第{lv}波");

// Each rule is parsed on its own, so a bad one is reported and left out while the others are kept
// in order. `slotRules` can therefore be shorter than `slotRule`, and their indexes need not
// match.
void ShopRefreshDataVO::FromCells(const CSVLine& line) {
    for (const std::string& rule : slotRule) {
        try {
            slotRules.push_back(ShopSlotRule::Parse(rule));
        } catch (const std::invalid_argument& error) {
            line.Complain("slotRule", Format("\"{0}\" is no rule for slots: {1}", rule, error.what()));
        }
    }
}

void RewardDataVO::RewardInfo::Describe(Fields<RewardInfo>& f) {
    f("infoType", &RewardInfo::infoType);
    f("intNum", &RewardInfo::intNum);
    f("num", &RewardInfo::num);
    f("id", &RewardInfo::id);
}

// The opening bracket decides which field holds the amount. "经验值#20" sets `intNum` to 20 and
// leaves `num` unset and `id` at -1; "游戏币#(0,2)#1" sets `num` to (0,2) and `id` to 1.
void RewardDataVO::RewardInfo::OnRead() {
    infoType = GetStringEnum<RewardInfoType>(0);
    if (GetString(1).starts_with('(')) {
        const std::optional<Vec2Int> range = ParseAmountRange(std::string(GetString(1)));
        if (!range) Refuse(1, "range like (0,2)");
        num = range.value_or(Vec2Int(0));
    } else {
        intNum = GetInt(1);
    }
    if (!GetString(2).empty()) id = GetInt(2);
}

// The reverse of OnRead: a set `num` takes precedence over `intNum`. An id of -1 means none and is
// left out, so that it reads back as the default.
std::vector<std::string> RewardDataVO::RewardInfo::OnWrite() const {
    std::vector values{std::string(NameOfMember(infoType)), num ? Format("({0},{1})", num->x, num->y) : std::to_string(intNum)};
    if (id != -1) values.push_back(std::to_string(id));
    return values;
}

void RewardDataVO::Describe(Fields<RewardDataVO>& f) {
    f("id", &RewardDataVO::id).Mark(cell::RowOf, "auttribute");
    f("wave", &RewardDataVO::wave);
    f("name", &RewardDataVO::name).Mark(cell::NoColumn);
    f("describe", &RewardDataVO::describe).Mark(cell::NoColumn);
    f("rewardInfo", &RewardDataVO::rewardInfo);
}
REGISTER_TABLE(RewardDataCfg, "RewardData", "{id}({describe})");

std::string RewardDataVO::Key() const { return Format("{0}_{1}", id, wave); }

// Needs an exact match of creature and wave; there is no fallback to another wave, and callers
// must expect null. Find gives a pointer to the stored row pointer, hence the dereference.
const RewardDataVO* RewardDataCfg::GetRewardData(int id, int wave) const {
    const auto* found = byIdAndWave_.Find(id, wave);
    return found ? *found : nullptr;
}

void RewardDataCfg::OnRow(const RewardDataVO& row) { byIdAndWave_.Set(row.id, row.wave, &row); }

void RandomData::Describe(Fields<RandomData>& f) {
    f("ID", &RandomData::ID);
    f("Num", &RandomData::Num);
    f("odd", &RandomData::odd);
}

// The third part decides what the second one means. "101#0.5" has none, so `Num` is 1 and 0.5 is
// the chance; in "102#2#0.25" the 2 is the amount and the chance comes last.
void RandomData::OnRead() {
    const bool hasAmount = !GetString(2).empty();
    ID = GetInt(0);
    Num = hasAmount ? GetInt(1) : 1;
    odd = GetFloat(hasAmount ? 2 : 1);
}

// Always writes the amount, so "101#0.5" comes back as the parts 101, 1 and 0.5, which OnRead
// understands as the same entry.
std::vector<std::string> RandomData::OnWrite() const { return {std::to_string(ID), std::to_string(Num), Format("{0}", odd)}; }

// The row types of the four pool tables below add no fields and inherit this description, so a
// change here alters the columns of them all.
void ChancePoolVO::Describe(Fields<ChancePoolVO>& f) {
    f("id", &ChancePoolVO::id);
    f("describe", &ChancePoolVO::describe);
    f("chanceList", &ChancePoolVO::chanceList);
}
REGISTER_TABLE(CandyRandomPoolCfg, "CandyRandomPool", "{id}({describe})");
REGISTER_TABLE(MedicineRandomPoolCfg, "MedicineRandomPool", "{id}({describe})");
REGISTER_TABLE(EnhanceRandomPoolCfg, "EnhanceRandomPool", "{id}({describe})");
REGISTER_TABLE(LotteryBoxRandomPoolCfg, "LotteryBoxRandomPool", "{id}({describe})");

}  // namespace tallivar
