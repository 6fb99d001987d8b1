#pragma once

#include "game/assets/Loan.h"
#include "game/battle/hit/projectiles/moves/Move.h"

namespace tallivar {

class CharacterTotalController;

// Steers a projectile that another move carries along: towards the target of its cast, else the nearest whom it may hit and hasn't yet.
class Move_Chase final : public Move {
public:
    static void Describe(Fields<Move_Chase>& f);

    // For a record that has none above 0. Where these aren't either, the game's settings count
    float chasingDelay = 0;
    float chasingTargetRotationSpeed = 0;  // radians a second

    int Priority() const override { return Move::Priority() + 1; }
    void Init() override;

private:
    void Begin() override {}
    void Advance(float deltaTime) override;
    const CharacterTotalController* Target(float deltaTime);
    bool IsWanted(const CharacterTotalController& total) const;

    Loan<CharacterTotalController> found_;
    float untilSearch_ = 0;
};

}  // namespace tallivar
