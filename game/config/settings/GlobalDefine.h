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

    // The battle pass
    std::string BattlePassEntryUnlockCondition;
    StuffType battlePassPurchaseLevelCostStuffType{};  // what the player pays for experience that is missing for the next level
    int battlePassPurchaseLevelCostStuffID = 0;
    int battlePassPurchaseLevelCostStuffCount = 0;  // how much experience the player gets for one of the goods that pay for it
    float battlePassFailExpRate = 0;                // the fraction of the experience that the player keeps after a lost run
    float battlePassBossKillExpBase = 0;
    int battlePassRefreshFodderID = 0;

    // Revival. These two aren't used: the game reads the settings with the same names in TallivarGameConfigSetting
    int PurchaseReviveFodderID = 0;
    int PurchaseReviveFodderCommodity = 0;

    // The price of one turn of the slot machine
    StuffType StartGamblingCostStuffType{};
    int StartGamblingCostStuffID = 0, StartGamblingCostStuffNum = 0;

    // The run that is used as the tutorial: its plan and its difficulty
    int TutorialsPlanID = 0;
    int TutorialsDifficultyLevel = 0;

    // How many turns of the slot machine are remembered. With 0 or less, all are
    int GamblingHistoryMaxCount = 0;
};

}  // namespace tallivar
