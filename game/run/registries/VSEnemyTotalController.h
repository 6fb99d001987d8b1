#pragma once

#include <vector>

#include "game/assets/Loan.h"

namespace tallivar {

class CharacterTotalController;

// The run's living creatures, which it ticks: all of them, or in turns if the settings give a budget.
// A removal takes effect in the late step, so a dead one is still listed for the rest of its frame.
class VSEnemyTotalController {
public:
    // One is counted out once, however often it is removed, and also if it goes back to its pool without a removal
    void AddTotal(CharacterTotalController& total, bool addCount = true);
    void RemoveTotal(CharacterTotalController& total, bool removeCount = true);

    // Makes the hero the target of one, or of all
    static void TargetHero(CharacterTotalController& total);
    void ResetAllTarget();
    // All go back to the pool.
    void Reset();

    void HandleUpdate();
    void HandleFixedUpdate();
    void HandleLateUpdate();

    // In order of arrival. It may grow during a tick, and an entry may be none.
    std::vector<Loan<CharacterTotalController>> totalList;
    // False for an empty entry, and for the hero's shadow, which is listed here to be ticked.
    static bool IsFoe(const Loan<CharacterTotalController>& listed);
    // How many are alive, as rules count them.
    int count = 0;

private:
    int Tick(int budget, int& cursor, void (CharacterTotalController::*tick)());

    std::vector<Loan<CharacterTotalController>> counted_, removeList_;
    int logicTickCursor_ = 0, fixedTickCursor_ = 0;
};

}  // namespace tallivar
