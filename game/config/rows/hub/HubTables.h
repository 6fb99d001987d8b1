// What adds up between runs: achievements, the pass, the handbook, drinks and the slot machine.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/core/Object.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/HubKinds.h"
#include "game/config/table/Table.h"
#include "game/config/unlock/UnlockFormula.h"

namespace tallivar {

// The words and the reward of an achievement.
struct AchievementVO {
    Text id;
    Text completeDesc, title, lockDesc, unlockDesc;
    AchievementType type{};
    List<AchievementTag> tag;
    List<StuffType> rewardType;
    List<int> rewardID, rewardNum;
    bool show = false, autoReward = false;
    int sortRule = 0;
    Text steamAchievementId, steamStatId;
    bool showOnSteam = false;

    static void Describe(Fields<AchievementVO>& f);
};

class AchievementCfg : public CSVConfig<AchievementVO, AchievementCfg> {};

// A pass: a row of levels that runs fill, with a reward at each.
struct BattlePassVO {
    int id = 0;
    Text name;
    int maxLv = 0;
    int costID = 0;  // the offer that sells it
    bool needPurchase = false;
    UnlockFormula unlockCondition;
    Text icon, showIcon;
    Text battlePassComponentPath, battlePassPurchaseComponentPath;  // the templates of its pages
    int needTokenID = 0;                                            // the currency that is its experience

    static void Describe(Fields<BattlePassVO>& f);
};

class BattlePassCfg : public CSVConfig<BattlePassVO, BattlePassCfg> {};

// An errand for one run.
struct BattlePassQuestVO {
    Text id;
    Text completeDesc, title;
    int rewardNum = 0;  // experience for the pass
    bool isHighDifficulty = false;

    static void Describe(Fields<BattlePassQuestVO>& f);
};

class BattlePassQuestCfg : public CSVConfig<BattlePassQuestVO, BattlePassQuestCfg> {};

// One level of a pass, with a reward for every player, and one for those who bought the pass.
struct BattlePassRewardVO {
    int id = 0;
    int level = 0;
    int exp = 0;  // what it takes to leave this level
    bool isNormalGrandReward = false;
    StuffType normalRewardType{};
    int normalRewardID = 0, normalRewardNum = 0, normalRewardSlotType = 0;
    bool isPrimeGrandReward = false;
    StuffType primeRewardType{};
    int primeRewardID = 0, primeRewardNum = 0, primeRewardSlotType = 0;

    std::string Key() const;
    static void Describe(Fields<BattlePassRewardVO>& f);
};

class BattlePassRewardCfg : public CSVConfig<BattlePassRewardVO, BattlePassRewardCfg> {
public:
    // In order of level.
    const RowList& GetLevelRewards(int battlePassId) const { return RowsUnder(byPass_, battlePassId); }
    const BattlePassRewardVO* GetLevelReward(int battlePassId, int level) const;

private:
    void OnRow(const BattlePassRewardVO& row) override;
    void OnReset() override { byPass_.clear(); }

    std::unordered_map<int, RowList> byPass_;
};

// A page of the handbook.
struct HandbookVO {
    HandbookType type{};
    int id = 0;  // of the hero or the enhancement
    List<std::string> tags;
    int sortRule = 0;

    std::string Key() const;
    static void Describe(Fields<HandbookVO>& f);
};

class HandbookCfg : public CSVConfig<HandbookVO, HandbookCfg> {};

// Where a tag stands in the handbook's list of tags.
struct HandbookEnhanceTagSortVO {
    Text tag;
    int sortRule = 0;

    static void Describe(Fields<HandbookEnhanceTagSortVO>& f);
};

class HandbookEnhanceTagSortCfg : public CSVConfig<HandbookEnhanceTagSortVO, HandbookEnhanceTagSortCfg> {
public:
    // A tag without a row gets the largest number, and so comes last.
    bool TryGetSortRule(std::string_view tag, int& sortRule) const;
};

// A drink that lasts through the next run.
struct DrinkVO {
    int id = 0;
    Text name, describe;
    int quality = 0;
    Text icon;
    List<int> buffID;
    List<StuffType> priceTypes;  // for unlocking it
    List<int> priceIDs, priceNums;

    static void Describe(Fields<DrinkVO>& f);
};

class DrinkCfg : public CSVConfig<DrinkVO, DrinkCfg> {};

// A gift for having unlocked several drinks.
struct DrinkCollectionVO {
    int id = 0;
    Text name, describe;
    int quality = 0;
    Text icon;
    List<int> buffID;
    List<int> idList;

    static void Describe(Fields<DrinkCollectionVO>& f);
};

class DrinkCollectionCfg : public CSVConfig<DrinkCollectionVO, DrinkCollectionCfg> {};

// One outcome of the slot machine. All are equally likely.
struct LaohujiRewardVO {
    int id = 0;
    int Number1 = 0, Number2 = 0, Number3 = 0;  // the symbols on the reels, from 1
    List<StuffType> stuffTypeList;
    List<int> stuffIDList, stuffNumList;

    static void Describe(Fields<LaohujiRewardVO>& f);
};

class LaohujiRewardCfg : public CSVConfig<LaohujiRewardVO, LaohujiRewardCfg> {};

}  // namespace tallivar
