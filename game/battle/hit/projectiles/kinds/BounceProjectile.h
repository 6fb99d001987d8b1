#pragma once

#include <string>
#include <vector>

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Jumps from one character to the next, like lightning. It doesn't fly, and hits only whom it jumps to.
class BounceProjectile : public ProjectileBase {
public:
    static void Describe(Fields<BounceProjectile>& f);

    int maxBounceCount = 3;
    float bounceInterval = 0.1f, bounceRange = 5;
    bool repeatable = false;  // it may jump back to anybody but the present one

    // The effect on each character that it reaches, and the line from one to the next
    std::string bounceFXName, lineFXName;
    float lineLifeTime = 0.15f;
    std::string bounceAudioId;  // at each jump

    // Begins at that character, and hits it at once unless it is the owner. The first jump comes one interval later.
    void StartBounce(CharacterTotalController* start);

protected:
    // The jumps have run out: answers how many more it gets.
    virtual int TakeExtraBounces() { return 0; }

    void Fly(float deltaTime) override;
    void OnClearing(bool isBattleReset) override;

private:
    void Jump();
    void Reach(CharacterTotalController& total);

    std::vector<Loan<CharacterTotalController>> visited_;  // the present one last
    int bouncesLeft_ = 0;
    float untilJump_ = 0;
    bool isBouncing_ = false, extraTaken_ = false;
};

// A bounce projectile that may go on once when its jumps have run out.
class ChainProjectile final : public BounceProjectile {
public:
    static void Describe(Fields<ChainProjectile>& f);

    bool extraBounce = false;
    int extraBounceCount = 0;
    float extraBounceChance = 0;  // percent

private:
    int TakeExtraBounces() override;
};

}  // namespace tallivar
