#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// An area that hits random targets within it at each interval, like a thundercloud.
class IntervalDamageRandomTargetProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<IntervalDamageRandomTargetProjectile>& f);

    float interval = 1;
    float radius = 5;        // radius of the area in which targets are selected
    float damageRadius = 0;  // radius around each target in which others are hit too
    int maxTargetCount = 1;
    std::string fxName;  // effect on each target

private:
    void Fly(float deltaTime) override;
    void OnClearing(bool) override { sinceStrike_ = 0; }
    void Strike();

    float sinceStrike_ = 0;
};

}  // namespace tallivar
