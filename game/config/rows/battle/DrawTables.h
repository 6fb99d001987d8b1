// Offers and drops in a run.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/filter/TagFilter.h"
#include "game/config/table/BaseKeyData.h"
#include "game/config/table/MultiKeyDictionary.h"
#include "game/config/table/Table.h"

namespace tallivar {

// An item that shops and rewards can offer in a run. They all draw from the same pool.
struct RandomStuffDataVO {
    int id = 0;
    float Weight = 0;
    int maxCount = 0;       // copies in the pool at the start of a run, and the most that a hero can own
    bool isUnique = false;  // its copies never return to the pool; others do, for instance when they are declined or sold
    int enhanceID = 0;
    List<std::string> tags;

    float Odd() const { return Weight; }
    static void Describe(Fields<RandomStuffDataVO>& f);
};

class RandomStuffDataCfg : public CSVConfig<RandomStuffDataVO, RandomStuffDataCfg> {
public:
    // Returns a short list that is certain to contain all items with these tags. It can contain others, so the caller must still apply its
    // filter.
    const RowList& GetSmallestCandidateListByTags(std::span<const std::string> requiredTags) const;

private:
    void OnRow(const RandomStuffDataVO& row) override;
    void OnReset() override { byTag_.clear(); }

    std::unordered_map<std::string, RowList> byTag_;
};

// A filter for what can be drawn, found by its id. If several rows have the same id, one of them is chosen by weight.
struct RandomTagDataVO {
    int id = 0;
    Text tags;
    float weight = 0;
    TagFilter tagFilters;

    float Odd() const { return weight; }
    void FromCells(const CSVLine& line);
    std::string Key() const;
    static void Describe(Fields<RandomTagDataVO>& f);
};

class RandomTagDataCfg : public CSVConfig<RandomTagDataVO, RandomTagDataCfg> {
public:
    const RowList& GetTagDataById(int id) const { return RowsUnder(byId_, id); }
    // Chooses one of the rows with this id by their weights. Returns null if there are none.
    const RandomTagDataVO* GetRandomTagDataById(int id) const;

private:
    void OnRow(const RandomTagDataVO& row) override;
    void OnReset() override { byId_.clear(); }

    std::unordered_map<int, RowList> byId_;
};

// A range of whole numbers. `start` is the smallest and `length`, in spite of its name, the largest.
struct RangeInt {
    int start = 0, length = 0;

    bool operator==(const RangeInt&) const = default;
    static void Describe(Fields<RangeInt>& f);
};

// The shop's offer for one level of the hero. Higher levels than those in the table use its last row.
struct ShopRefreshDataVO {
    // What some of the shop's slots can offer: "战斗#[2,3]" fills two to three of them with items that have the tag "战斗" (fight). Without
    // a range, the filter is for all remaining slots.
    struct ShopSlotRule {
        TagFilter tagFilter;
        std::optional<RangeInt> range;

        // Reads a rule from its text. Throws std::invalid_argument if the text is invalid.
        static ShopSlotRule Parse(std::string_view text);
        static void Describe(Fields<ShopSlotRule>& f);
    };

    int lv = 0;       // the hero's level, from 0
    int tagRule = 0;  // the id in `RandomTagData` of the filter for every offer; also shown to the player as the shop's level
    List<std::string> slotRule;
    List<ShopSlotRule> slotRules = std::vector<ShopSlotRule>();

    void FromCells(const CSVLine& line);
    static void Describe(Fields<ShopRefreshDataVO>& f);
};

class ShopRefreshDataCfg : public CSVConfig<ShopRefreshDataVO, ShopRefreshDataCfg> {};

// What one kind of creature drops in one wave.
struct RewardDataVO {
    // One thing that is dropped: "经验值#20" is 20 experience, "游戏币#(0,2)#1" a random number of coins with the id 1.
    struct RewardInfo : BaseKeyData {
        RewardInfoType infoType{};
        int intNum = 0;
        std::optional<Vec2Int> num;  // if set, the amount is random: at least x and less than y
        int id = -1;

        void OnRead() override;
        std::vector<std::string> OnWrite() const override;
        static void Describe(Fields<RewardInfo>& f);
    };

    int id = 0;
    int wave = 0;  // the number of the wave in the whole run, from 1
    Text name, describe;
    List<RewardInfo> rewardInfo;

    std::string Key() const;
    static void Describe(Fields<RewardDataVO>& f);
};

class RewardDataCfg : public CSVConfig<RewardDataVO, RewardDataCfg> {
public:
    const RewardDataVO* GetRewardData(int id, int wave) const;

private:
    void OnRow(const RewardDataVO& row) override;
    void OnReset() override { byIdAndWave_.Clear(); }

    MultiKeyDictionary<const RewardDataVO*, int, int> byIdAndWave_;
};

// An entry in a list of chances: "101#0.5" is one of item 101 with the chance 0.5, "102#2#0.25" two of item 102 with the chance 0.25.
struct RandomData : BaseKeyData {
    int ID = 0, Num = 0;
    float odd = 0;

    float Odd() const { return odd; }
    void OnRead() override;
    std::vector<std::string> OnWrite() const override;
    static void Describe(Fields<RandomData>& f);
};

// A list of items with their chances, from which one is drawn. Four tables consist of such lists.
struct ChancePoolVO {
    int id = 0;
    Text describe;
    List<RandomData> chanceList;

    static void Describe(Fields<ChancePoolVO>& f);
};

struct CandyRandomPoolVO : ChancePoolVO {};
class CandyRandomPoolCfg : public CSVConfig<CandyRandomPoolVO, CandyRandomPoolCfg> {};

struct MedicineRandomPoolVO : ChancePoolVO {};
class MedicineRandomPoolCfg : public CSVConfig<MedicineRandomPoolVO, MedicineRandomPoolCfg> {};

struct EnhanceRandomPoolVO : ChancePoolVO {};
class EnhanceRandomPoolCfg : public CSVConfig<EnhanceRandomPoolVO, EnhanceRandomPoolCfg> {};

struct LotteryBoxRandomPoolVO : ChancePoolVO {};
class LotteryBoxRandomPoolCfg : public CSVConfig<LotteryBoxRandomPoolVO, LotteryBoxRandomPoolCfg> {};

}  // namespace tallivar
