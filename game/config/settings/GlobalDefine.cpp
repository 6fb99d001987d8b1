/*
 * Lists the settings of GlobalDefine under the names they have in its JSON file. KeyValueData
 * reads that file through this list on the first call of Instance() and keeps the record for later
 * calls. Unknown names in the file are ignored, so a name that doesn't match exactly is dropped
 * without a message, and its field keeps the default from the header.
 */
#include "game/config/settings/GlobalDefine.h"

#include "engine/core/fields/Fields.h"
#include "game/config/table/cells/CellMarks.h"

namespace tallivar {

void GlobalDefine::Describe(Fields<GlobalDefine>& f) {
    f("BattlePassEntryUnlockCondition", &GlobalDefine::BattlePassEntryUnlockCondition).Mark(cell::Condition);
    // Only the type of a price carries a mark. The ID and the count that complete it are plain
    // numbers.
    f("battlePassPurchaseLevelCostStuffType", &GlobalDefine::battlePassPurchaseLevelCostStuffType).Mark(cell::Goods);
    f("battlePassPurchaseLevelCostStuffID", &GlobalDefine::battlePassPurchaseLevelCostStuffID);
    f("battlePassPurchaseLevelCostStuffCount", &GlobalDefine::battlePassPurchaseLevelCostStuffCount);
    f("battlePassFailExpRate", &GlobalDefine::battlePassFailExpRate);
    f("battlePassBossKillExpBase", &GlobalDefine::battlePassBossKillExpBase);
    f("battlePassRefreshFodderID", &GlobalDefine::battlePassRefreshFodderID).Mark(cell::RowOf, "Fodder");

    f("PurchaseReviveFodderID", &GlobalDefine::PurchaseReviveFodderID).Mark(cell::RowOf, "Fodder");
    f("PurchaseReviveFodderCommodity", &GlobalDefine::PurchaseReviveFodderCommodity).Mark(cell::RowOf, "Commodity");

    f("StartGamblingCostStuffType", &GlobalDefine::StartGamblingCostStuffType).Mark(cell::Goods);
    f("StartGamblingCostStuffID", &GlobalDefine::StartGamblingCostStuffID);
    f("StartGamblingCostStuffNum", &GlobalDefine::StartGamblingCostStuffNum);

    f("TutorialsPlanID", &GlobalDefine::TutorialsPlanID).Mark(cell::RowOf, "BattlePlan");
    f("TutorialsDifficultyLevel", &GlobalDefine::TutorialsDifficultyLevel).Mark(cell::RowOf, "BattleDifficultyLevel");

    f("GamblingHistoryMaxCount", &GlobalDefine::GamblingHistoryMaxCount);
}

}  // namespace tallivar
