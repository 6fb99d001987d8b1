#pragma once

#include <vector>

#include "game/assets/Loan.h"
#include "game/battle/character/FindTotalManager.h"

namespace tallivar {

class CharacterTotalController;

// The living creatures of the run. It ticks all of them, or a part in turns if the settings limit the number per frame. Removed creatures
// leave the list at the end of the frame, so a dead creature stays in it until then.
class VSEnemyTotalController {
public:
    // Add and remove a creature. `addCount` decides whether it is included in `count`, the number of living enemies for rules and buffs. It
    // is subtracted from that only once, even if it is removed several times, or returns to its pool without a removal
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
    // Returns the enemies in the list. It leaves out the hero's shadow, a copy that fights for the hero and is only in the list to be
    // ticked. An enemy that has died in this frame is still included.
    TotalList Enemies() const;
    // The number of living enemies for rules and buffs. It leaves out the hero's shadow, a copy that fights for the hero, and creatures
    // that were created by skills.
    int count = 0;

private:
    int Tick(int budget, int& cursor, void (CharacterTotalController::*tick)());

    std::vector<Loan<CharacterTotalController>> counted_, removeList_;
    int logicTickCursor_ = 0, fixedTickCursor_ = 0;
};

// Returns the enemies of the current run. Outside a run there are none.
TotalList EnemiesOfRun();

}  // namespace tallivar
