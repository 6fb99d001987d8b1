#pragma once

#include "game/assets/Loan.h"
#include "game/battle/hit/projectiles/moves/Move.h"

namespace tallivar {

class CharacterTotalController;

// Steers a projectile that another component moves. It follows the caster's target, or else the nearest possible target that wasn't hit
// yet.
class Move_Chase final : public Move {
public:
    static void Describe(Fields<Move_Chase>& f);

    // Seconds of flight before the projectile begins to chase. Only used if the move data has no value above 0. If this isn't above 0
    // either, the game's default applies
    float chasingDelay = 0;
    float chasingTargetRotationSpeed = 0;  // turning speed in radians per second, if the move data has none; 0 is the game's default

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
