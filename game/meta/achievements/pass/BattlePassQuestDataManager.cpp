#include "game/meta/achievements/pass/BattlePassQuestDataManager.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/config/settings/RuntimeConfigWarmup.h"

namespace tallivar {

const BattlePassQuestVO* BattlePassQuestRuntimeDefinition::Config() const { return BattlePassQuestCfg::Instance().GetData(id); }

std::string BattlePassQuestRuntimeDefinition::Title() const {
    return HasConfigRow() ? std::string(Config()->title) : Format("BattlePassQuest#{0}", id);
}

std::string_view BattlePassQuestRuntimeDefinition::CompleteDesc() const {
    return HasConfigRow() ? std::string_view(Config()->completeDesc) : "";
}

int BattlePassQuestRuntimeDefinition::RewardNumFromCfg() const { return HasConfigRow() ? Config()->rewardNum : 0; }
bool BattlePassQuestRuntimeDefinition::IsHighDifficultyFromCfg() const { return HasConfigRow() && Config()->isHighDifficulty; }

void BattlePassQuestDataManager::Describe(Fields<BattlePassQuestDataManager>& f) {
    f("BattlePassQuestDatas", &BattlePassQuestDataManager::BattlePassQuestDatas);
}
REGISTER_SETTINGS(BattlePassQuestDataManager);

}  // namespace tallivar
