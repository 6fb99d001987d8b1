#pragma once

#include <vector>

#include "game/assets/Loan.h"

namespace tallivar {

class CharacterTotalController;

// The living creatures of the run. It ticks all of them, or a part in turns if the settings limit the number per frame. Removed creatures
// leave the list in the late step, so a dead creature stays in it for the rest of its frame.
class VSEnemyTotalController {
public:
    // A creature is subtracted from the count only once, even if it is removed several times, or returns to its pool without a removal
    void AddTotal(CharacterTotalController& total, bool addCount = true);
    void RemoveTotal(CharacterTotalController& total, bool removeCount = true);

    // Make the hero the target of one creature, or of all
    static void TargetHero(CharacterTotalController& total);
    void ResetAllTarget();
    // Returns all creatures to their pools.
    void Reset();

    void HandleUpdate();
    void HandleFixedUpdate();
    void HandleLateUpdate();

    // The creatures in the order of their arrival. The list can grow during a tick, and entries can be empty.
    std::vector<Loan<CharacterTotalController>> totalList;
    // Whether an entry of the list is an enemy. False for an empty entry, and for the hero's shadow, which is only in the list to be
    // ticked.
    static bool IsFoe(const Loan<CharacterTotalController>& listed);
    // The number of living creatures, as rules count them.
    int count = 0;

private:
    int Tick(int budget, int& cursor, void (CharacterTotalController::*tick)());

    std::vector<Loan<CharacterTotalController>> counted_, removeList_;
    int logicTickCursor_ = 0, fixedTickCursor_ = 0;
};

}  // namespace tallivar
