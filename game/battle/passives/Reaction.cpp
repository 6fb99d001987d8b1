/*
 * Manages the lifetime of a passive skill's subscriptions and its cooldown. All listeners hang on
 * one `subscriber_` object, which is created before `Prepare` and destroyed before `Unprepare`.
 * `Reaction::React` calls `PayBeforeCheck`, `Check`, `PayAfterCheck` and `Act` in that order.
 */
#include "game/battle/passives/Reaction.h"

#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/combat/BattleObjectManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/skills/SkillManager.h"

namespace tallivar {

void ListeningPassive::PreparePassive() {
    // Preparing twice would otherwise leave the changes of the first `Prepare` without their
    // `Unprepare`.
    RemovePassive();
    subscriber_ = std::make_unique<Object>();
    Prepare();
}

void ListeningPassive::RemovePassive() {
    // Makes repeated calls harmless: `Unprepare` runs once for each preparation.
    if (!subscriber_) return;
    subscriber_.reset();
    Unprepare();
}

BattleObjectManager& ListeningPassive::Hub() const { return *total->battleObjectManager; }
CharacterStatus& ListeningPassive::Status() const { return *total->status; }
bool ListeningPassive::AreSkillsEnabled() const { return total && total->skillManager && total->skillManager->Enable(); }

bool ListeningPassive::PayBeforeCheck(Pays pays) {
    if (pays == Pays::Never) return true;
    if (pays == Pays::ByRestart) {
        if (!CheckSkill()) return false;
        currentCDTime = 0;
        return true;
    }
    if (hasCD && currentCDTime < skillCD.FinalValue()) return false;
    // `currentCDTime` counts up to the cooldown. Subtracting keeps the surplus: with a cooldown of
    // 5 and a time of 7, 2 remain towards the next use.
    if (pays == Pays::BeforeCheck) currentCDTime -= skillCD.FinalValue();
    return true;
}

void ListeningPassive::PayAfterCheck(Pays pays) {
    if (pays == Pays::AfterCheck) currentCDTime -= skillCD.FinalValue();
}

}  // namespace tallivar
