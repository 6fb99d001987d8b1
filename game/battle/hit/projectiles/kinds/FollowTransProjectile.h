#pragma once

#include "game/battle/hit/projectiles/ProjectileBase.h"

namespace tallivar {

// Stays on an object, and hits those inside it by its damage interval: an aura. It ends when that object is gone or inactive.
class FollowTransProjectile final : public ProjectileBase {
public:
    static void Describe(Fields<FollowTransProjectile>& f);

    Ref<SceneObject> followTarget;

private:
    void Fly(float deltaTime) override;
};

}  // namespace tallivar
