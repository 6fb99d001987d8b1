// The conditions and the action for the entries of battle messages.
#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/config/unlock/ConditionRegistry.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/run/VSBattleManager.h"
#include "game/run/messages/BattleMessageData.h"
#include "game/run/messages/GlobalMesseageController.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/records/VSBattlePassController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

// Checks the hero. `agentID` is the hero's row in the attribute table.
struct CurrentAgentIDCondition final : BattleMessageCondition {
    static void Describe(Fields<CurrentAgentIDCondition>& f) {
        f("agentID", &CurrentAgentIDCondition::agentID);
        f("revert", &CurrentAgentIDCondition::revert);
    }
    bool IsSatisfy(BattleMessageTriggerType) const override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        return hero && (hero->status->statusID == agentID) != revert;
    }

    int agentID = 0;
    bool revert = false;
};
REGISTER(CurrentAgentIDCondition);

struct DifficultyLevelCondition final : BattleMessageCondition {
    static void Describe(Fields<DifficultyLevelCondition>& f) {
        f("requiredDifficultyLevel", &DifficultyLevelCondition::requiredDifficultyLevel);
    }
    bool IsSatisfy(BattleMessageTriggerType) const override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        return run && std::ranges::count(requiredDifficultyLevel, run->Data->hardLevel) > 0;
    }

    std::vector<int> requiredDifficultyLevel;
};
REGISTER(DifficultyLevelCondition);

// Checks the boss that has just appeared or fallen. `bossID` lists rows of the attribute table.
struct CurrentBossIDCondition final : BattleMessageCondition {
    static void Describe(Fields<CurrentBossIDCondition>& f) { f("bossID", &CurrentBossIDCondition::bossID); }
    bool IsSatisfy(BattleMessageTriggerType) const override {
        return std::ranges::any_of(EnemiesOfRun(), [&](const CharacterTotalController* enemy) {
            return enemy->status->IsBoss() && std::ranges::count(bossID, enemy->status->statusID) > 0;
        });
    }

    std::vector<int> bossID;
};
REGISTER(CurrentBossIDCondition);

struct FirstTimeCondition final : BattleMessageCondition {
    static void Describe(Fields<FirstTimeCondition>& f) { f("isFirstTime", &FirstTimeCondition::isFirstTime); }
    bool IsSatisfy(BattleMessageTriggerType trigger) const override {
        return PlayerManager::Instance()->IsFirstTriggerBattleMessage(trigger) == isFirstTime;
    }

    bool isFirstTime = false;
};
REGISTER(FirstTimeCondition);

// Checks which achievement's completion or claim the trigger reports.
struct AchievementIDCondition final : BattleMessageCondition {
    static void Describe(Fields<AchievementIDCondition>& f) { f("achievementID", &AchievementIDCondition::achievementID); }
    bool IsSatisfy(BattleMessageTriggerType trigger) const override {
        return achievementID != 0 && AchievementManager::Instance()->GetLastAchievementMessageID(trigger) == achievementID;
    }

    int achievementID = 0;
};
REGISTER(AchievementIDCondition);

struct AchievementProgressCondition final : BattleMessageCondition {
    static void Describe(Fields<AchievementProgressCondition>& f) {
        f("achievementID", &AchievementProgressCondition::achievementID);
        f("op", &AchievementProgressCondition::op);
        f("targetProgress", &AchievementProgressCondition::targetProgress);
    }
    bool IsSatisfy(BattleMessageTriggerType trigger) const override {
        if (trigger != BattleMessageTriggerType::AchievementComplete && trigger != BattleMessageTriggerType::AchievementReward)
            return false;
        return ConditionRegistry::Cmp(AchievementManager::Instance()->GetProgressValue(achievementID), op, targetProgress);
    }

    int achievementID = 0, targetProgress = 0;
    CompareOp op = CompareOp::GreaterOrEqual;
};
REGISTER(AchievementProgressCondition);

// Checks the battle pass of the chosen quest. False if no quest is chosen.
struct CurrentBattlePassQuestPassID final : BattleMessageCondition {
    static void Describe(Fields<CurrentBattlePassQuestPassID>& f) {
        f("battlePassQuestID", &CurrentBattlePassQuestPassID::battlePassQuestID);
        f("revert", &CurrentBattlePassQuestPassID::revert);
    }
    bool IsSatisfy(BattleMessageTriggerType) const override {
        const BattleSession* run = VSBattleManager::CurrentSession();
        if (!run || !run->BattlePassController->currentBattlePassQuest) return false;
        return (run->BattlePassController->currentBattlePassQuest->BattlePassID == battlePassQuestID) != revert;
    }

    int battlePassQuestID = 0;
    bool revert = false;
};
REGISTER(CurrentBattlePassQuestPassID);

struct PlayBattleMessageAction final : BattleMessageAction {
    static void Describe(Fields<PlayBattleMessageAction>& f) { f("messageId", &PlayBattleMessageAction::messageId); }
    void Execute(BattleMessageTriggerType) const override { GlobalMesseageController::Instance()->playManager.PlayData(messageId); }

    std::vector<int> messageId;
};
REGISTER(PlayBattleMessageAction);

}  // namespace tallivar
