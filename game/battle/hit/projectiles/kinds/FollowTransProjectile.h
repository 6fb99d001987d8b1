#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Follows an object and hits the targets around it at the damage interval, like an aura. It ends when the object is destroyed or inactive.
class FollowTransProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<FollowTransProjectile>& f);

    Ref<SceneObject> followTarget;

private:
    void Fly(float deltaTime) override;
};

}  // namespace tallivar
