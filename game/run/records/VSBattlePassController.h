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
    // The quest's reward, in tokens of the battle pass with the id `BattlePassID`.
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

    // Choosing a quest. The player can exchange an offered quest for another one `canRefreshTimes` times. At first this is the number of
    // the player's Change Tickets, but exchanging a quest doesn't use up a ticket
    void RequestRefreshQuest(int questId);
    void SetCurrentBattlePassQuest(const BattlePassQuestData& quest);
    void ResetQuestPool() { usedQuestIds_.clear(); }

    // Returns the experience that this pass gains from the run: for each defeated boss, and for the chosen quest if it belongs to this pass
    // and is complete. Without a defeated boss it is 0. After a lost run, with `isSuccess` false, only a part counts.
    float EndOfRunExp(int battlePassID, int killBossCount, bool isSuccess) const;
    // Adds the experience from the run to each pass. `gains` then contains the result for each pass that has gained any, by the pass's id.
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
