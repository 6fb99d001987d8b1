#pragma once

namespace tallivar {

class BattleSession;
class CharacterTotalController;

// Adapts the strength of a new creature to the progress of the run.
class VSEnemyStatusEnhanceController {
public:
    explicit VSEnemyStatusEnhanceController(BattleSession& session) : session_(session) {}

    // Sets attack and health for the current wave and difficulty, and fills the health.
    void EnhanceEnemyWithWave(CharacterTotalController& enemy) const;
    // Adds the bonus of a running tide. The bonus ends when the creature dies or returns to its pool.
    void EnhanceEnemyWithTideTime(CharacterTotalController& enemy) const;

private:
    BattleSession& session_;
};

}  // namespace tallivar
