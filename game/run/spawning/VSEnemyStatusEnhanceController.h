#pragma once

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// Makes a new creature as strong as the run has become.
class VSEnemyStatusEnhanceController {
public:
    explicit VSEnemyStatusEnhanceController(BattleSession& session) : session_(session) {}

    // Attack and health of the current wave and difficulty; health is filled.
    void EnhanceEnemyWithWave(CharacterTotalController& enemy) const;
    // What a running tide adds. It ends when the creature dies or goes back to its pool.
    void EnhanceEnemyWithTideTime(CharacterTotalController& enemy) const;

private:
    BattleSession& session_;
};

}  // namespace tallivar
