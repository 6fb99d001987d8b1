// Progress between runs: achievements, the pass, the handbook, drinks and the slot machine.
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

// The texts and the reward of an achievement.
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

// A battle pass. The player earns experience for it in runs, and gets a reward for each level.
struct BattlePassVO {
    int id = 0;
    Text name;
    int maxLv = 0;
    int costID = 0;  // the id of the offer with which the player buys the pass
    bool needPurchase = false;
    UnlockFormula unlockCondition;
    Text icon, showIcon;
    Text battlePassComponentPath, battlePassPurchaseComponentPath;  // the templates of the pass's pages
    int needTokenID = 0;                                            // the currency that counts as experience for the pass

    static void Describe(Fields<BattlePassVO>& f);
};

class BattlePassCfg : public CSVConfig<BattlePassVO, BattlePassCfg> {};

// A quest that the player can complete in a run, to earn experience for the battle pass.
struct BattlePassQuestVO {
    Text id;
    Text completeDesc, title;
    int rewardNum = 0;  // the experience for the battle pass
    bool isHighDifficulty = false;

    static void Describe(Fields<BattlePassQuestVO>& f);
};

class BattlePassQuestCfg : public CSVConfig<BattlePassQuestVO, BattlePassQuestCfg> {};

// A level of a pass, with a reward for all players and another for those who have bought the pass.
struct BattlePassRewardVO {
    int id = 0;
    int level = 0;
    int exp = 0;  // the experience needed to complete this level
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
    // Returns the levels of a pass with their rewards, sorted by level.
    const RowList& GetLevelRewards(int battlePassId) const { return RowsUnder(byPass_, battlePassId); }
    const BattlePassRewardVO* GetLevelReward(int battlePassId, int level) const;

private:
    void OnRow(const BattlePassRewardVO& row) override;
    void OnReset() override { byPass_.clear(); }

    std::unordered_map<int, RowList> byPass_;
};

// An entry of the handbook.
struct HandbookVO {
    HandbookType type{};
    int id = 0;  // the id of the hero or enhancement
    List<std::string> tags;
    int sortRule = 0;

    std::string Key() const;
    static void Describe(Fields<HandbookVO>& f);
};

class HandbookCfg : public CSVConfig<HandbookVO, HandbookCfg> {};

// The position of a tag in the handbook's list of tags.
struct HandbookEnhanceTagSortVO {
    Text tag;
    int sortRule = 0;

    static void Describe(Fields<HandbookEnhanceTagSortVO>& f);
};

class HandbookEnhanceTagSortCfg : public CSVConfig<HandbookEnhanceTagSortVO, HandbookEnhanceTagSortCfg> {
public:
    // Gets the position of a tag. If the tag has no row, returns false and the largest possible number, so that it comes last.
    bool TryGetSortRule(std::string_view tag, int& sortRule) const;
};

// A drink, which has an effect during the next run.
struct DrinkVO {
    int id = 0;
    Text name, describe;
    int quality = 0;
    Text icon;
    List<int> buffID;
    List<StuffType> priceTypes;  // the price for unlocking the drink
    List<int> priceIDs, priceNums;

    static void Describe(Fields<DrinkVO>& f);
};

class DrinkCfg : public CSVConfig<DrinkVO, DrinkCfg> {};

// A gift for unlocking several drinks.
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

// A combination of symbols on the slot machine, and what the player wins with it. All are equally likely.
struct LaohujiRewardVO {
    int id = 0;
    int Number1 = 0, Number2 = 0, Number3 = 0;  // the symbols on the reels, from 1
    List<StuffType> stuffTypeList;
    List<int> stuffIDList, stuffNumList;

    static void Describe(Fields<LaohujiRewardVO>& f);
};

class LaohujiRewardCfg : public CSVConfig<LaohujiRewardVO, LaohujiRewardCfg> {};

}  // namespace tallivar
