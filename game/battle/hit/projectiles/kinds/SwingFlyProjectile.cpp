/*
 * Moves a projectile out with falling speed and, if it may return, back to its owner with rising
 * speed. `OnMoveData` sets the speed and the braking, and `isReturning_` decides which half of the
 * flight `Fly` runs. Components and contacts follow after the movement, and the check for arrival
 * comes last.
 */
#include "game/battle/hit/projectiles/kinds/SwingFlyProjectile.h"

#include <algorithm>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/damage/DamageBattleComponent.h"
#include "game/common/RandomValues.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

REGISTER(SwingFlyProjectile);

void SwingFlyProjectile::Describe(Fields<SwingFlyProjectile>& f) {
    f.Base<ProjectileBase>();
    f("Returnable", &SwingFlyProjectile::Returnable);
    f("Catchable", &SwingFlyProjectile::Catchable);
    f("CurrentCatchTimes", &SwingFlyProjectile::CurrentCatchTimes);
    // These are described so that copies of a flying projectile keep them
    f("startSpeed", &SwingFlyProjectile::startSpeed_);
    f("acceleration", &SwingFlyProjectile::acceleration_);
}

void SwingFlyProjectile::Init(CharacterTotalController* owner) {
    ProjectileBase::Init(owner);
    ResetSpeed();
}

void SwingFlyProjectile::OnMoveData(const ProjectileComponent_MoveData& data) {
    GetObject().SetPosition(data.Position);
    // An `offsetRange` of 15 turns the shot by a random angle between -15 and 15 degrees.
    SetMoveDir(RotateAroundYAxis(data.Direction, data.offsetRange > 0 ? Range(-data.offsetRange, data.offsetRange) : 0));
    startSpeed_ = data.Speed * SpeedRate();
    acceleration_ = std::abs(data.returnAddSpeed);
    ResetSpeed();
}

void SwingFlyProjectile::ResetSpeed() {
    speed_ = startSpeed_;
    isReturning_ = false;
}

void SwingFlyProjectile::Fly(float deltaTime) {
    const unsigned launch = Launch();
    const Vec3 from = GetObject().Position();
    // `ToOwner` needs an owner, so the way back can't go on without one.
    if (isReturning_ && !ownerTotal) return Clear();
    isReturning_ ? FlyBack(deltaTime) : FlyOut(deltaTime);
    if (!RunComponents(deltaTime)) return;
    SearchContacts(from);

    constexpr float catchDistance = 0.6f;
    // A hit during the contact search can end or relaunch the projectile or remove the owner, so
    // all of this is checked again.
    if (Launch() != launch || !isReturning_ || !ownerTotal || glm::length(ToOwner()) > catchDistance) return;
    Catchable ? ClearWithTriggerEvent(*ownerTotal) : Clear();
}

void SwingFlyProjectile::FlyOut(float deltaTime) {
    // At speed 10 and acceleration 20, it stops after 0.5 s, about 2.5 m away. With acceleration 0
    // it keeps its speed and doesn't turn back.
    speed_ = std::max(speed_ - acceleration_ * deltaTime, 0.f);
    GetObject().SetPosition(GetObject().Position() + MoveDir() * (speed_ * deltaTime));
    if (speed_ > 0) return;
    // `Fly` still runs the components and searches for contacts after this, so the projectile must
    // not end at once.
    if (!Returnable) return ClearAfterStep();
    isReturning_ = true;
    // Lets the way back hit the same characters again.
    if (damageComponent) damageComponent->ForgetTargets();
}

void SwingFlyProjectile::FlyBack(float deltaTime) {
    speed_ = std::min(speed_ + acceleration_ * deltaTime, startSpeed_);
    SetMoveDir(ToOwner());
    // The clamp keeps a fast boomerang from flying past its owner. Its height doesn't change,
    // because `ToOwner` is horizontal.
    GetObject().SetPosition(GetObject().Position() + ClampLength(ToOwner(), speed_ * deltaTime));
}

Vec3 SwingFlyProjectile::ToOwner() const { return RemoveY(ownerTotal->Position() - GetObject().Position()); }

}  // namespace tallivar
