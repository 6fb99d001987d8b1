#pragma once

#include <vector>

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Draws all whom it may hit, but for bosses, to its middle. They can walk against it.
class BlackHoleProjectile final : public ProjectileBase {
public:
    // It pulls before the motors take their step.
    static constexpr int order = -1;
    static void Describe(Fields<BlackHoleProjectile>& f);

    float radius = 4;
    float pullSpeed = 2;
    bool breaksOffWithOwner = false;  // it ends when its owner is stunned, knocked back or killed

    void OnStep() override;
    void OnDisabled() override { LetGo(); }

private:
    void OnClearing(bool) override { LetGo(); }
    void Pull(CharacterTotalController& total);
    void LetGo();

    // Not loans: one who went back to its pool must get its friction back too.
    std::vector<Ref<class CharacterMotor>> held_;
};

}  // namespace tallivar
