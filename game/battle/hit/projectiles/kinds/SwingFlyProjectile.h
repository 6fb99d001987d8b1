#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// A boomerang. It flies in the direction in which it was fired, slows down to a stop, and can return to its owner. It moves by itself,
// without a move component.
class SwingFlyProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<SwingFlyProjectile>& f);

    bool Returnable = true;
    bool Catchable = false;  // reaching the owner raises `OnTriggerProjectileTriggerEnd`, so that a rule can throw it again
    int CurrentCatchTimes = 0;

    // Restarts the flight away from the owner, at the boomerang's initial speed.
    void ResetSpeed();

    using ProjectileBase::Init;
    void Init(CharacterTotalController* owner) override;
    void OnMoveData(const ProjectileComponent_MoveData& data) override;

private:
    void Fly(float deltaTime) override;
    void FlyOut(float deltaTime);
    void FlyBack(float deltaTime);
    Vec3 ToOwner() const;

    float startSpeed_ = 0, acceleration_ = 0, speed_ = 0;
    bool isReturning_ = false;
};

}  // namespace tallivar
