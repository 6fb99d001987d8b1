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

// An errand on offer, and the pass that it pays into.
struct BattlePassQuestData {
    // In the pass's own token.
    Stuff GetRewardFromCfg() const;

    int id = 0;
    int BattlePassID = 0;
    const BattlePassQuestRuntimeDefinition* RuntimeDefinition = nullptr;
};

// The errands of a run. While a pass can still gain, a few are offered at the start, and the chosen one is counted.
class VSBattlePassController : public Object {
public:
    void OnStartBattle();
    void HardReset();

    // The choice. Refreshing spends one of `canRefreshTimes`, but not the ticket that it stands for
    void RequestRefreshQuest(int questId);
    void SetCurrentBattlePassQuest(const BattlePassQuestData& quest);
    void ResetQuestPool() { usedQuestIds_.clear(); }

    // The experience that a run brings this pass. Without a boss there is none, not even for the errand.
    float EndOfRunExp(int battlePassID, int killBossCount, bool isSuccess) const;
    // Pays it into each pass. `gains` then tells, by the pass's id, what that did; a pass that gained nothing isn't in it.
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

// Defined beside its window.
void OpenQuestChoiceWindow();

}  // namespace tallivar
