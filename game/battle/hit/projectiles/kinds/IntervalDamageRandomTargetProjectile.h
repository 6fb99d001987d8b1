#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// A zone that strikes some of those inside it after each interval, like a thundercloud.
class IntervalDamageRandomTargetProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<IntervalDamageRandomTargetProjectile>& f);

    float interval = 1;
    float radius = 5;        // within which it draws its targets
    float damageRadius = 0;  // around each of them
    int maxTargetCount = 1;
    std::string fxName;  // shown on each target

private:
    void Fly(float deltaTime) override;
    void OnClearing(bool) override { sinceStrike_ = 0; }
    void Strike();

    float sinceStrike_ = 0;
};

}  // namespace tallivar
