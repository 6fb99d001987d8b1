#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// A boomerang. It flies out by its move record, slows to a stop, and may come back to its owner. It needs no move component.
class SwingFlyProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<SwingFlyProjectile>& f);

    bool Returnable = true;
    bool Catchable = false;  // reaching the owner raises `OnTriggerProjectileTriggerEnd`, on which a rule may throw it again
    int CurrentCatchTimes = 0;

    // It flies outwards again, at its start speed.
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
