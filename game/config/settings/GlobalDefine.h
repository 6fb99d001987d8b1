#pragma once

#include <string>

#include "engine/core/Object.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/settings/KeyValueData.h"

namespace tallivar {

// Single numbers for the game between runs.
class GlobalDefine : public KeyValueData<GlobalDefine> {
public:
    static void Describe(Fields<GlobalDefine>& f);

    // The pass
    std::string BattlePassEntryUnlockCondition;
    StuffType battlePassPurchaseLevelCostStuffType{};  // what missing experience is bought with
    int battlePassPurchaseLevelCostStuffID = 0;
    int battlePassPurchaseLevelCostStuffCount = 0;  // experience for one of those
    float battlePassFailExpRate = 0;                // of a run that was lost
    float battlePassBossKillExpBase = 0;
    int battlePassRefreshFodderID = 0;

    // Reviving. The game goes by the same two in TallivarGameConfigSetting
    int PurchaseReviveFodderID = 0;
    int PurchaseReviveFodderCommodity = 0;

    // One turn of the slot machine
    StuffType StartGamblingCostStuffType{};
    int StartGamblingCostStuffID = 0, StartGamblingCostStuffNum = 0;

    // The tutorial
    int TutorialsPlanID = 0;
    int TutorialsDifficultyLevel = 0;

    // How many turns the slot machine remembers; up to 0: all
    int GamblingHistoryMaxCount = 0;
};

}  // namespace tallivar
