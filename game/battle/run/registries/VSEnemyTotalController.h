#pragma once

#include <vector>

#include "game/assets/Loan.h"

namespace tallivar {

class CharacterTotalController;

// The run's living creatures, which it ticks: all of them, or in turns if the settings give a budget.
// A removal takes effect in the late step, so a dead one is still listed for the rest of its frame.
class VSEnemyTotalController {
public:
    VSEnemyTotalController();

    void AddTotal(CharacterTotalController& total, bool addCount = true);
    void RemoveTotal(CharacterTotalController& total, bool removeCount = true);

    // Points everybody at the hero.
    void ResetAllTarget();
    // Everybody goes back to the pool.
    void Reset();

    void HandleUpdate();
    void HandleFixedUpdate();
    void HandleLateUpdate();

    // In order of arrival. It may grow during a tick, and an entry may be none.
    std::vector<Loan<CharacterTotalController>> totalList;
    // How many are alive, as rules count them.
    int count = 0;

private:
    int Tick(int budget, int& cursor, void (*tick)(CharacterTotalController&));

    std::vector<Loan<CharacterTotalController>> removeList_;
    int logicTickCursor_ = 0, fixedTickCursor_ = 0;
};

}  // namespace tallivar
