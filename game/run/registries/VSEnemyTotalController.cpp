#include "game/run/registries/VSEnemyTotalController.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "game/Framework/boot/Visitor.h"
#include "game/battle/ai/CharacterTotalControllerUtility.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/devtools/stats/BattleRuntimeStats.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"

namespace tallivar {

namespace {

int TickBudget(int TallivarGameConfigSetting::*budget) { return Visitor::TallivarSetting() ? Visitor::TallivarSetting()->*budget : 0; }

}  // namespace

TotalList VSEnemyTotalController::Enemies() const {
    TotalList enemies;
    for (const Loan<CharacterTotalController>& total : totalList) {
        if (total && !total->HasTag(EntityTag::Follower)) enemies->push_back(total.Get());
    }
    return enemies;
}

TotalList EnemiesOfRun() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->Total->Enemies() : TotalList();
}

void VSEnemyTotalController::AddTotal(CharacterTotalController& total, bool addCount) {
    totalList.emplace_back(total);
    if (addCount) counted_.emplace_back(total);
    count += addCount;
    BattleRuntimeStats::SetActiveEnemyCount(static_cast<int>(totalList.size()));
}

void VSEnemyTotalController::RemoveTotal(CharacterTotalController& total, bool removeCount) {
    const Loan<CharacterTotalController> removed(total);
    removeList_.push_back(removed);
    if (std::erase(counted_, removed) > 0 && removeCount) --count;
    BattleRuntimeStats::SetActiveEnemyCount(static_cast<int>(std::ssize(totalList) - std::ssize(removeList_)));
}

void VSEnemyTotalController::TargetHero(CharacterTotalController& total) {
    constexpr float forGood = 9999;  // seconds
    if (const CharacterTotalController* hero = RoleAssetManager::Hero())
        CharacterTotalControllerUtility::SetTarget(total, &hero->GetObject(), forGood);
}

void VSEnemyTotalController::ResetAllTarget() {
    for (const Loan<CharacterTotalController>& total : totalList) {
        if (total) TargetHero(*total);
    }
}

void VSEnemyTotalController::Reset() {
    for (const Loan<CharacterTotalController>& total : std::exchange(totalList, {})) {
        if (total) total->Despawn();
    }
    *this = {};
    BattleRuntimeStats::SetActiveEnemyCount(0);
}

void VSEnemyTotalController::HandleUpdate() {
    const int candidates = static_cast<int>(totalList.size());
    if (candidates == 0) return;
    const int budget = TickBudget(&TallivarGameConfigSetting::maxEnemyLogicTickPerFrame);
    BattleRuntimeStats::RecordEnemyLogicTick(candidates, Tick(budget, logicTickCursor_, &CharacterTotalController::LogicUpdate));
}

void VSEnemyTotalController::HandleFixedUpdate() {
    const int candidates = static_cast<int>(totalList.size());
    if (candidates == 0) return;
    const int budget = TickBudget(&TallivarGameConfigSetting::maxEnemyFixedTickPerFrame);
    BattleRuntimeStats::RecordEnemyFixedTick(candidates, Tick(budget, fixedTickCursor_, &CharacterTotalController::PhysicUpdate));
}

// Continues where the last call has stopped, and returns the number of ticked creatures. Those that are added meanwhile have to wait.
int VSEnemyTotalController::Tick(int budget, int& cursor, void (CharacterTotalController::*tick)()) {
    const int candidates = static_cast<int>(totalList.size());
    if (budget <= 0 || budget >= candidates) {
        budget = candidates;
        cursor = 0;
    }
    int ticked = 0;
    for (int visited = 0; visited < candidates && ticked < budget; ++visited) {
        if (CharacterTotalController* total = totalList[cursor].Get()) {
            Guarded(total->ObjectName(), [&] { (total->*tick)(); });
            ++ticked;
        }
        cursor = (cursor + 1) % candidates;
    }
    return ticked;
}

void VSEnemyTotalController::HandleLateUpdate() {
    const auto leaves = [&](const Loan<CharacterTotalController>& total) { return !total || std::ranges::count(removeList_, total) > 0; };
    const bool hasChanged = std::erase_if(totalList, leaves) > 0;
    removeList_.clear();
    if (!hasChanged) return;

    count -= static_cast<int>(std::erase_if(counted_, [](const Loan<CharacterTotalController>& total) { return !total; }));
    for (int* cursor : {&logicTickCursor_, &fixedTickCursor_}) {
        if (*cursor >= std::ssize(totalList)) *cursor = 0;
    }
    BattleRuntimeStats::SetActiveEnemyCount(static_cast<int>(totalList.size()));
}

}  // namespace tallivar
