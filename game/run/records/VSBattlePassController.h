#pragma once

#include <map>
#include <optional>
#include <set>
#include <vector>

#include "game/meta/achievements/Goal.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {

struct AchievementContext;
struct BattlePassQuestRuntimeDefinition;

// An offered quest, and the battle pass that receives its reward.
struct BattlePassQuestData {
    // The quest's reward, in the token of that battle pass.
    Stuff GetRewardFromCfg() const;

    int id = 0;
    int BattlePassID = 0;
    const BattlePassQuestRuntimeDefinition* RuntimeDefinition = nullptr;
};

// The battle pass quests of a run. If any pass can still level up, a few are offered at the start, and the progress of the chosen one is
// counted.
class VSBattlePassController : public Object {
public:
    void OnStartBattle();
    void HardReset();

    // Choosing. A refresh uses up one of `canRefreshTimes`, but not the ticket from which that number comes
    void RequestRefreshQuest(int questId);
    void SetCurrentBattlePassQuest(const BattlePassQuestData& quest);
    void ResetQuestPool() { usedQuestIds_.clear(); }

    // The experience that this pass gains from the run. Without a defeated boss it is 0, even if the quest is complete.
    float EndOfRunExp(int battlePassID, int killBossCount, bool isSuccess) const;
    // Adds the experience to each pass. `gains` then contains the effect by the pass's id, except for passes that gained nothing.
    void PayExperience(int killBossCount, bool isSuccess);
    std::map<int, BattlePassExpPreview> gains;

    std::vector<BattlePassQuestData> availableQuests;
    int canRefreshTimes = 0;
    std::optional<BattlePassQuestData> currentBattlePassQuest;
    AchievementProgress prog;

private:
    std::optional<BattlePassQuestData> GetRandomBattlePassQuest();
    void OnContextEvent(const AchievementContext& context);

    std::set<int> usedQuestIds_;
};

// Opens the window in which the player chooses a quest. Defined beside that window.
void OpenQuestChoiceWindow();

}  // namespace tallivar
