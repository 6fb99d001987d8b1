// Projectiles of a kind of their own, on behalf of the rule's unit. Where a projectile is an input, it may also be one that flies already.
#include <exception>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/hit/projectiles/kinds/BounceProjectile.h"
#include "game/battle/hit/projectiles/kinds/IntervalDamageRandomTargetProjectile.h"
#include "game/battle/hit/projectiles/kinds/LaserProjectile.h"
#include "game/battle/hit/projectiles/kinds/SustainedEffectProjectile.h"
#include "game/battle/hit/projectiles/kinds/SwingFlyProjectile.h"
#include "game/battle/rules/actions/Shot.h"

namespace tallivar::rules {
namespace {

// Takes the first box in the order in which AllInChildren lists the colliders, and passes over
// other shapes. The result is a reference, so a projectile without a box ends in FailForLackOf and
// never yields a null.
Collider& FirstBoxOf(const SceneObject& object) {
    for (Collider* collider : object.AllInChildren<Collider>()) {
        if (collider->GetShape().kind == ShapeKind::Box) return *collider;
    }
    FailForLackOf("box collider");
}

std::string OwnerName(const EventRecord& event) { return event.currenTotal ? event.currenTotal->ObjectName() : "null"; }

}  // namespace

// The first hit, on the unit where the projectile starts, deals the damage of the template.
ACTION(CreateBounceProjectile, "投射物", "创建弹射型投射物", In<Projectile> projectile, In<Unit> targetUnit, In<int> bounceTimes,
       In<float> bounceRange, In<float> bounceInterval, In<float> damageValue, In<bool> repeatable) {
    Shot shot(event, projectile());
    // The cast comes before Init, so a projectile of another class is turned away before anything
    // on it has changed.
    BounceProjectile& chain = Need(shot.As<BounceProjectile>());
    CharacterTotalController* start = Present(targetUnit());
    shot.Init();
    if (start) shot.MoveTo(start->Position());
    chain.maxBounceCount = bounceTimes();
    chain.bounceInterval = bounceInterval();
    chain.repeatable = repeatable();
    chain.bounceRange = bounceRange();
    // Runs after the four bounce settings, which it may need at once, and before SetDamageValue,
    // so damageValue counts only from the second hit on. Without a target unit the projectile
    // stays where it is and start is passed on as null.
    chain.StartBounce(start);
    // The first hit may already have ended the projectile. Then there is nothing left to set up or
    // announce.
    if (!shot) return;
    shot->SetDamageValue(damageValue());
    shot.Source();

    // Announce writes the projectile into the record it gets, so it works on a copy and the rule's
    // own event stays as it was. The false keeps the currentTriggerUnit of the event.
    EventRecord ownCopy = event;
    ownCopy.triggerAffixesID = event.affixesID;
    shot.Announce(ownCopy, false);
}

ACTION(CreateFallDownProjectile, "投射物", "创建高空坠落投射物", In<int> num, Constant<ProjectileName> projectile, In<Position> targetPos,
       In<float> startHeight, In<float> dropSpeed, In<float> damageValue, In<float> raidus) {
    const int count = num();
    const float damage = damageValue(), speed = dropSpeed();
    // One copy serves all passes, and Announce leaves the new projectile in it. From the second
    // pass on, the height, position and width inputs therefore see the projectile of the pass
    // before, while damage and speed were read once from the original event.
    EventRecord ownCopy = event;
    for (int index = 0; index < count; ++index) {
        const float height = startHeight(ownCopy);
        Shot shot(event, projectile());
        shot.Init();
        shot->SetDamageValue(damage);
        const Vec3 target = targetPos(ownCopy);
        // The height is an absolute y and isn't added to that of the target: target (3, 2, 5) with
        // height 20 starts at (3, 20, 5) and falls straight down. No input gives a lifetime, hence
        // longFlight.
        shot.Move({.Position = {target.x, height, target.z}, .Direction = {0, -1, 0}, .Speed = speed, .lifeTime = longFlight});
        shot.Source();
        const float width = raidus(ownCopy);
        // The input is used undoubled as the size along x and z, so 4 gives a box of {4, 1, 4}.
        FirstBoxOf(shot->GetObject()).SetSize({width, 1, width});
        shot.Announce(ownCopy);
    }
}

ACTION(CreateIntervalDamageRangeRandomTargetProjectile, "投射物", "创建间隔伤害范围内随机单位投射物", In<int> num,
       Constant<ProjectileName> projectile, In<Position> targetPos, In<float> lifeTime, In<float> interval, In<float> damageValue,
       In<int> damageCount, In<float> radius, In<float> damageRadius) {
    const int count = num();
    const float damage = damageValue();
    const int targets = damageCount();
    const float reach = radius(), seconds = lifeTime(), splash = damageRadius(), pause = interval();
    EventRecord ownCopy = event;
    for (int index = 0; index < count; ++index) {
        Shot shot(event, projectile());
        shot.Prepare(damage, seconds);
        shot.MoveTo(targetPos(ownCopy));
        // A projectile of another class skips these four settings but is still launched and
        // announced.
        if (auto* zone = shot.As<IntervalDamageRandomTargetProjectile>()) {
            zone->interval = pause;
            zone->radius = reach;
            zone->damageRadius = splash;
            zone->maxTargetCount = targets;
        }
        shot.Announce(ownCopy);
    }
}

// The laser can hit in the same frame. OnCreateProjectile isn't raised for it.
ACTION(CreateLaserProjectile, "投射物", "创建直线激光投射物", In<Projectile> projectile, In<Transform> bindStartTransform,
       In<Direction> startDirection, In<float> lifeTime, In<float> damage, In<float> damageInterval, In<float> rotateAngleSpeed,
       In<float> maxLength, In<float> radius)
try {
    Log::Info("[ProjectileDebug][LaserAction-Begin] affix:{0} total:{1}", event.affixesID, OwnerName(event));
    Shot shot(event, projectile());
    LaserProjectile& beam = Need(shot.As<LaserProjectile>());
    SceneObject* start = Present(bindStartTransform());
    // The remaining inputs are read before Init, so one that throws does so before the beam is
    // initialised or changed.
    const Vec3 direction = startDirection();
    const float seconds = lifeTime(), damageValue = damage(), interval = damageInterval();
    const float turn = rotateAngleSpeed(), length = maxLength(), width = radius();

    const std::string& name = beam.ObjectName();
    shot.Init();
    Log::Info("[ProjectileDebug][LaserAction-AfterInit] projectile:{0} instance:{1} active:{2}", name, beam.Id(),
              beam.GetObject().IsActive());
    shot.Source();
    shot->SetDamageValue(damageValue);
    shot->SetDieTime(seconds);
    beam.bindStartTrans = start;
    beam.SetDamageInterval(interval);
    beam.rotateAngleSpeed = turn;
    beam.maxLength = length;
    beam.SetDirection(direction);
    beam.SetRadius(width);
    Log::Info("[ProjectileDebug][LaserAction-BeforeImmediateUpdate] projectile:{0} lifeTime:{1} damage:{2} interval:{3}", name, seconds,
              damageValue, interval);
    // Must stay below the setters, because this update already works with the start, direction,
    // length, radius and damage given above. Without it the beam would do nothing until its next
    // regular update.
    beam.OnUpdate(Time::Delta());
    shot.Play();
    Log::Info("[ProjectileDebug][LaserAction-End] projectile:{0} instance:{1}", name, beam.Id());
} catch (const std::exception& error) {
    Log::Error("[ProjectileDebug][LaserAction-Exception] affix:{0} total:{1} exception:{2}", event.affixesID, OwnerName(event),
               error.what());
    // Passes the same exception on, so the caller still learns that the action failed; the catch
    // only adds the log entry.
    throw;
}

ACTION(CreateMeleeProjectile, "投射物", "创建近战投射物", Constant<ProjectileName> projectile, In<Position> pos, In<float> lifeTime,
       In<float> damageValue, In<Direction> direction) {
    Shot shot(event, projectile());
    const Vec3 way = direction();
    const float damage = damageValue();
    shot.Prepare(damage, lifeTime());
    // The angle has no sign, so z decides which way to turn from the x axis. Direction (0, 0, 1)
    // gives 90 and a yaw of -90, while (0, 0, -1) gives a yaw of 90.
    const float angle = AngleBetween(way, {1, 0, 0});
    shot.Yaw(way.z < 0 ? angle : -angle);
    shot.MoveTo(pos());
    EventRecord ownCopy = event;
    shot.Announce(ownCopy);
}

// Creates projectiles that orbit the target. OnCreateProjectile is raised only if the owner has a cast manager.
ACTION(CreateMultiFollowRotationProjectile, "投射物", "创建跟随目标旋转投射物", In<int> num, Constant<ProjectileName> projectile,
       In<Transform> followTarget, In<float> lifeTime, In<float> rotateSpeed, In<float> moveSpeed, In<float> damageValue, In<float> raidus,
       Maybe<float> startRotateAngle, Maybe<float> multiStartAngleDelta, In<int> animationCurveID) {
    const int count = num();
    MoveRecord orbit{.lifeTime = lifeTime(), .rotateAngleSpeed = rotateSpeed()};
    const float damage = damageValue();
    orbit.Speed = moveSpeed();
    orbit.bindTransform = followTarget();
    EventRecord ownCopy = event;
    for (int index = 0; index < count; ++index) {
        Shot shot(event, projectile());
        shot.Prepare(damage, orbit.lifeTime);
        // A missing follow target fails here, in the first pass. With num at 0 it isn't noticed.
        shot.MoveTo(Need(orbit.bindTransform).Position());
        orbit.rotateRadiusValue = raidus(ownCopy);
        orbit.startTimeElapsed = startRotateAngle.Or(0, ownCopy);
        orbit.multiStartAngleDelta = multiStartAngleDelta.Or(0, ownCopy);
        // The angle delta is handed over unmultiplied, with the index beside it: three projectiles
        // share one delta and get 0, 1 and 2.
        orbit.index = static_cast<float>(index);
        orbit.rotateCurve = CurveByID(animationCurveID(ownCopy));
        shot.Move(orbit);
        // Both branches start the projectile, since Announce begins with Play. Only Announce
        // changes ownCopy, so without a cast manager each pass reads its inputs with the
        // projectile of the original event.
        Need(event.currenTotal).castProjectileManager ? shot.Announce(ownCopy) : shot.Play();
    }
}

// Creates damage areas that don't move. OnCreateProjectile isn't raised for them.
ACTION(CreateSustainedEffectProjectile, "投射物", "修改持续生效型投射物", In<int> num, In<Projectile> projectile, In<float> lifeTime,
       In<Position> pos, In<float> damageInterval, In<float> damage, In<float> radius) {
    const int count = num();
    const float seconds = lifeTime(), interval = damageInterval(), damageValue = damage(), reach = radius();
    for (int index = 0; index < count; ++index) {
        Shot shot(event, projectile());
        shot.Prepare(damageValue, seconds);
        shot->SetDamageInterval(interval);
        // The position is read in each pass, so an input whose result varies can spread the areas
        // out.
        shot.MoveTo(pos());
        if (auto* area = shot.As<SustainedEffectProjectile>()) area->SetEffectRadius(reach);
        shot.Play();
    }
}

// Throws boomerangs evenly in all directions. They have no source, and OnCreateProjectile isn't raised for them.
ACTION(CreateSwingProjectile, "投射物", "创建回旋镖型投射物", In<int> num, In<Projectile> projectile, In<Position> position,
       In<Direction> direction, In<float> speed, In<float> damageValue, In<float> lifeTime, In<float> addForce, In<bool> isCatchable,
       In<float> randomAngleRange) {
    const int count = num();
    const Vec3 first = direction();
    MoveRecord flight{.Speed = speed()};
    const float damage = damageValue();
    flight.lifeTime = lifeTime();
    flight.returnAddSpeed = addForce();
    const bool catchable = isCatchable();
    for (int index = 0; index < count; ++index) {
        // Four boomerangs get 0, 90, 180 and 270 degrees. A count of 0 never reaches the division.
        const float angle = 360.f / static_cast<float>(count) * static_cast<float>(index);
        Shot shot(event, projectile());
        flight.Position = position();
        shot.Init();
        shot.Yaw(angle);
        shot->SetDamageValue(damage);
        shot->SetDieTime(flight.lifeTime);
        // Normalised after the height is removed, so a sloping direction doesn't slow the flight:
        // at angle 0, (0.6, 0.8, 0) becomes (1, 0, 0).
        flight.Direction = Normalised(RemoveY(RotateAroundYAxis(first, angle)));
        flight.offsetRange = randomAngleRange();
        shot.Move(flight);
        if (auto* boomerang = shot.As<SwingFlyProjectile>()) {
            boomerang->Catchable = catchable;
            // OnCatchSwingProjectileReLaunch switches this off again once the catch limit is
            // reached.
            boomerang->Returnable = true;
        }
        shot.Play();
    }
}

}  // namespace tallivar::rules
