#pragma once

#include <vector>

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Pulls all possible targets except bosses towards its centre. They can walk against the pull.
class BlackHoleProjectile final : public ProjectileBase {
public:
    // The update order. At -1, the pull applies before the physics step of the motors.
    static constexpr int order = -1;
    static void Describe(Fields<BlackHoleProjectile>& f);

    float radius = 4;
    float pullSpeed = 2;
    bool breaksOffWithOwner = false;  // the black hole ends when its owner is stunned, knocked back or killed

    void OnStep() override;
    void OnDisabled() override { LetGo(); }

private:
    void OnClearing(bool) override { LetGo(); }
    void Pull(CharacterTotalController& total);
    void LetGo();

    // The characters that are being pulled. They are held as Ref instead of Loan, because the friction of those that have returned to their
    // pool has to be restored too.
    std::vector<Ref<class CharacterMotor>> held_;
};

}  // namespace tallivar
