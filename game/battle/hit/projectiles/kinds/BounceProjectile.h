#pragma once

#include <string>
#include <vector>

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Jumps from one character to the next, like lightning. It doesn't fly, and hits only the characters that it jumps to.
class BounceProjectile : public ProjectileBase {
public:
    static void Describe(Fields<BounceProjectile>& f);

    int maxBounceCount = 3;
    float bounceInterval = 0.1f, bounceRange = 5;
    bool repeatable = false;  // may hit the same character several times, but not twice in a row

    // The effects on each character to which the projectile jumps, and on the line between two characters
    std::string bounceFXName, lineFXName;
    float lineLifeTime = 0.15f;
    std::string bounceAudioId;  // sound of each jump

    // Starts at a character, and hits it at once unless it is the owner. The first jump follows after one interval.
    void StartBounce(CharacterTotalController* start);

protected:
    // Called when no jumps are left. Returns how many more jumps the projectile gets.
    virtual int TakeExtraBounces() { return 0; }

    void Fly(float deltaTime) override;
    void OnClearing(bool isBattleReset) override;

private:
    void Jump();
    void Reach(CharacterTotalController& total);

    std::vector<Loan<CharacterTotalController>> visited_;  // characters that it has reached; it is now at the last one
    int bouncesLeft_ = 0;
    float untilJump_ = 0;
    bool isBouncing_ = false, extraTaken_ = false;
};

// A BounceProjectile that may get additional jumps when the normal ones are used up.
class ChainProjectile final : public BounceProjectile {
public:
    static void Describe(Fields<ChainProjectile>& f);

    bool extraBounce = false;
    int extraBounceCount = 0;
    float extraBounceChance = 0;  // chance of an additional jump, in percent

private:
    int TakeExtraBounces() override;
};

}  // namespace tallivar
