/*
 * Recomputes the whole beam in each step from the object to which it is bound. The turned
 * direction and the distance to the wall give the two end points, which are used for the picture
 * as well as for the collider. The contact search comes last, because it needs the new position
 * and shape.
 */
#include "game/battle/hit/projectiles/kinds/LaserProjectile.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/effects/Line.h"
#include "game/battle/hit/projectiles/ProjectileContacts.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

REGISTER(LaserProjectile);

void LaserProjectile::Describe(Fields<LaserProjectile>& f) {
    f.Base<ProjectileBase>();
    f("bindStartTrans", &LaserProjectile::bindStartTrans);
    f("direction", &LaserProjectile::direction_);
    f("radius", &LaserProjectile::radius_);
    f("rotateAngleSpeed", &LaserProjectile::rotateAngleSpeed);
    f("maxLength", &LaserProjectile::maxLength);
    f("line", &LaserProjectile::line);
    f("startEffect", &LaserProjectile::startEffect);
    f("endEffect", &LaserProjectile::endEffect);
}

// Keeps the beam horizontal, whatever height difference the caller's direction has.
void LaserProjectile::SetDirection(Vec3 direction) { direction_ = RemoveY(direction); }

void LaserProjectile::OnUpdate(float deltaTime) {
    if (!IsInit()) return;
    // A beam that was never bound to an object ends here too.
    if (!bindStartTrans || !bindStartTrans->IsActive()) return Clear();

    // The turn adds up in `direction_` from step to step: at 90 degrees per second, a step of 0.02
    // s turns it by 1.8 degrees. It has to have length 1, because it is multiplied by the beam's
    // length below.
    direction_ = RotateAroundYAxis(Normalised(direction_), rotateAngleSpeed * deltaTime);
    const Vec3 start = bindStartTrans->Position();
    const float length = DistanceToWall({start, direction_}, maxLength);
    GetObject().SetPosition(start);
    SetMoveDir(direction_);
    Aim(direction_);
    Draw(start, start + direction_ * length);

    if (Collider* box = GetCollider()) {
        // The scale of the projectile changes the width of the beam, but not its length.
        const float localLength = length / box->GetObject().Scale().x;
        // The box starts at the projectile and extends along its x axis. For a length of 6 at
        // scale 2, it is 3 long with its centre at 1.5, which the scale turns into 0 to 6.
        box->SetShape({.kind = ShapeKind::Box, .centre = {localLength / 2, 0, 0}, .size = {localLength, radius_, radius_}});
    }
    SearchContacts(start);
}

void LaserProjectile::Draw(Vec3 start, Vec3 end) const {
    if (line) {
        line->inWorld = true;
        line->points = {start, end};
        line->width = radius_;
    }
    for (const auto& [effect, position] : {std::pair(startEffect, start), std::pair(endEffect, end)}) {
        if (!effect) continue;
        effect->SetPosition(position);
        effect->SetLocalScale(Vec3(radius_ / drawnRadius));
    }
}

}  // namespace tallivar
