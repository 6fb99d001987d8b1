// The conditions and the action that entries of battle messages are made of.
#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/run/VSBattleDataController.h"
#include "game/battle/run/VSBattleManager.h"
#include "game/battle/run/messages/BattleMessageData.h"
#include "game/battle/run/messages/GlobalMesseageController.h"
#include "game/state/progress/PlayerManager.h"

namespace tallivar {

// `agentID` is the hero's row in the attribute table.
struct CurrentAgentIDCondition final : BattleMessageCondition {
    static void Describe(Fields<CurrentAgentIDCondition>& f) {
        f("agentID", &CurrentAgentIDCondition::agentID);
        f("revert", &CurrentAgentIDCondition::revert);
    }
    bool IsSatisfy(BattleMessageTriggerType) const override {
        const CharacterTotalController* hero = RoleAssetManager::Hero();
        // The hero has to exist even with revert set. Otherwise revert turns the answer round: for
        // agentID 3, a hero with statusID 3 gives true, or false with revert, and statusID 4 gives
        // the opposite.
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
        // One match in the list is enough, and repeats change nothing. An empty list or the lack
        // of a current run gives false.
        return run && std::ranges::count(requiredDifficultyLevel, run->Data->hardLevel) > 0;
    }

    std::vector<int> requiredDifficultyLevel;
};
REGISTER(DifficultyLevelCondition);

struct FirstTimeCondition final : BattleMessageCondition {
    static void Describe(Fields<FirstTimeCondition>& f) { f("isFirstTime", &FirstTimeCondition::isFirstTime); }
    bool IsSatisfy(BattleMessageTriggerType trigger) const override {
        // Unlike the other two conditions, this one depends on the trigger that is passed in. With
        // isFirstTime set it holds for the first time of that trigger, and with the default only
        // for later ones.
        return PlayerManager::Instance()->IsFirstTriggerBattleMessage(trigger) == isFirstTime;
    }

    bool isFirstTime = false;
};
REGISTER(FirstTimeCondition);

struct PlayBattleMessageAction final : BattleMessageAction {
    static void Describe(Fields<PlayBattleMessageAction>& f) { f("messageId", &PlayBattleMessageAction::messageId); }
    // Hands over the whole list in one call; no ID is picked or checked here.
    void Execute(BattleMessageTriggerType) const override { GlobalMesseageController::Instance()->playManager.PlayData(messageId); }

    std::vector<int> messageId;
};
REGISTER(PlayBattleMessageAction);

}  // namespace tallivar
