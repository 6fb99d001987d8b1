#pragma once

#include <string>

#include "engine/core/Object.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/settings/KeyValueData.h"

namespace tallivar {

// Single values for the game outside of runs.
class GlobalDefine : public KeyValueData<GlobalDefine> {
public:
    static void Describe(Fields<GlobalDefine>& f);

    // The pass
    std::string BattlePassEntryUnlockCondition;
    StuffType battlePassPurchaseLevelCostStuffType{};  // the price for missing experience
    int battlePassPurchaseLevelCostStuffID = 0;
    int battlePassPurchaseLevelCostStuffCount = 0;  // experience for one of these goods
    float battlePassFailExpRate = 0;                // the share that a lost run gives
    float battlePassBossKillExpBase = 0;
    int battlePassRefreshFodderID = 0;

    // Revival. The game uses the settings with these names in TallivarGameConfigSetting instead
    int PurchaseReviveFodderID = 0;
    int PurchaseReviveFodderCommodity = 0;

    // One turn of the slot machine
    StuffType StartGamblingCostStuffType{};
    int StartGamblingCostStuffID = 0, StartGamblingCostStuffNum = 0;

    // The tutorial
    int TutorialsPlanID = 0;
    int TutorialsDifficultyLevel = 0;

    // The number of turns that the slot machine stores. 0 or less for all
    int GamblingHistoryMaxCount = 0;
};

}  // namespace tallivar
