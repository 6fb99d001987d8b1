/*
 * Answers whether a formula is fulfilled, and calls registered functions when achievements change.
 * Both ways evaluate against the context from `Achieved`, but only the direct question looks at
 * `globalUnlock`. `Init` connects the achievement events to `CheckUnlocks`.
 */
#include "game/state/progress/UnlockManager.h"

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/config/unlock/ConditionRegistry.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/state/Needs.h"
#include "game/state/progress/EnhanceUnlockManager.h"

namespace tallivar {
namespace {

struct SavedGates {
    static void Describe(Fields<SavedGates>& f) { f("globalUnlock", &SavedGates::globalUnlock); }

    bool globalUnlock = false;
};

// Built again for each check, so no context is kept between checks.
UnlockContext Achieved() { return {AchievementService(), AgentService(), EnhanceUnlockManager::Instance()}; }

}  // namespace

void UnlockManager::Init() {
    // Comes before the listeners are added, so that no event can start a check before the
    // evaluators are registered.
    DefaultUnlockEvaluators::RegisterAll();
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_COMPLETED, this, &UnlockManager::CheckUnlocks);
    Visitor::EventCenter()->AddListener(ACHIEVEMENT_CLAIMED, this, &UnlockManager::CheckUnlocks);
}

bool UnlockManager::IsUnlock(const UnlockFormula& formula) const { return globalUnlock || formula.Evaluate(Achieved()); }

void UnlockManager::RegisterUnlockListener(const UnlockFormula& formula, UnlockCallback callback) {
    unlockListener_.RegisterListener(formula, std::move(callback));
}

void UnlockManager::CheckUnlocks() { unlockListener_.CheckUnlocks(Achieved()); }

void UnlockManager::OnExpose(UserSaveData& leaf) { WriteEntry(leaf, "UnlockManager", SavedGates{globalUnlock}); }

void UnlockManager::OnDeExpose(const ISaveData& leaf) {
    // Starts with false, and the result replaces the current setting. Loading doesn't call
    // `CheckUnlocks`.
    SavedGates saved;
    ReadEntry(leaf, "UnlockManager", saved);
    globalUnlock = saved.globalUnlock;
}

}  // namespace tallivar
