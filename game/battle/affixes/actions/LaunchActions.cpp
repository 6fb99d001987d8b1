// Putting projectiles into the world on behalf of the rule's unit. Where a projectile is an input, it may also be one that flies already.
//
// An action that announces its projectiles works on its own copy of the event, so the inputs that it reads for each further projectile
// see the one before as the event's.
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "game/assets/Loan.h"
#include "game/battle/affixes/AffixesEffectGameManager.h"
#include "game/battle/affixes/language/Access.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/FindTotalManager.h"
#include "game/battle/character/combat/CharacterCastProjectileManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/battle/hit/projectiles/kinds/BounceProjectile.h"
#include "game/battle/hit/projectiles/kinds/IntervalDamageRandomTargetProjectile.h"
#include "game/battle/hit/projectiles/kinds/LaserProjectile.h"
#include "game/battle/hit/projectiles/kinds/SustainedEffectProjectile.h"
#include "game/battle/hit/projectiles/kinds/SwingFlyProjectile.h"
#include "game/common/Random.h"
#include "game/common/geometry/Ground.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/world/loaders/ProjectileLoadManager.h"

namespace tallivar::rules {
namespace {

using MoveRecord = ProjectileComponent_MoveData;

// One projectile while an action sets it up, with the steps that the actions share. If the action fails before Play, a new projectile
// goes back to its pool. Once a hit or a listener has ended the projectile, Play and Announce do nothing.
class Shot {
public:
    // The members initialise in their declared order, so Need has checked the pointer before
    // IsInit reads it. A projectile that is already initialised isn't pending, so a failing action
    // leaves it alone. The event is held by reference and must outlive the shot.
    Shot(const EventRecord& event, ProjectileBase* projectile)
        : event_(event), projectile_(Need(projectile)), isPending_(!projectile->IsInit()) {}
    Shot(const EventRecord& event, const std::string& name) : Shot(event, &MakeProjectile(event, name)) {}
    Shot(const Shot&) = delete;
    // Play resets `isPending_`, so only a shot that never got there is cleared here. The second
    // test covers one that has already ended.
    ~Shot() {
        if (isPending_ && projectile_) projectile_->Clear(false);
    }

    explicit operator bool() const { return static_cast<bool>(projectile_); }
    // Fails once the projectile has ended, so test the shot first after a step that can hit
    // something.
    ProjectileBase* operator->() const { return &Need(projectile_); }
    // Null if it is of another kind.
    template <class Kind>
    Kind* As() const {
        return dynamic_cast<Kind*>(operator->());
    }

    void Init() const { (*this)->Init(event_.currenTotal.Get()); }
    void Source() const { (*this)->FromEnhanceTemplate = SourceEnhance(event_); }
    // Init and Source, with the two values that nearly every action gives.
    void Prepare(float damage, float lifeTime) const {
        Init();
        Source();
        (*this)->SetDamageValue(damage);
        (*this)->SetDieTime(lifeTime);
    }

    void MoveTo(Vec3 position) const { (*this)->GetObject().SetPosition(position); }
    void Move(const MoveRecord& data) const { (*this)->ComponentManager().InitMoveComponent(data); }
    void Aim(Vec3 direction) const {
        // The projectile's own flag can forbid turning it at the start. CreateMultiProjectile and
        // CreateParabolicProjectile bypass this test, because there the flag of the move data
        // decides.
        if (!(*this)->startRotationNotCombieToDirection) (*this)->Aim(direction);
    }
    void Yaw(float degrees) const { Aim(RotateAroundYAxis({1, 0, 0}, degrees)); }

    void Play() {
        isPending_ = false;
        if (projectile_) projectile_->PlayParticleSystems();
    }
    // Play, then tells the owner's cast manager and the rules.
    void Announce(EventRecord& ownCopy, bool namesOwner = true) {
        Play();
        const Ref<CharacterTotalController> owner = event_.currenTotal;
        if (projectile_ && owner && owner->castProjectileManager) owner->castProjectileManager->onCreateProjectile.Raise(*projectile_);
        // A listener of the cast manager may have ended the projectile, and the rules must not get
        // one that is gone.
        if (!projectile_) return;
        // In a Fan, `ownCopy` and `event_` are the same record, so this is also what
        // MakeProjectile gets for the next shot.
        ownCopy.projectile = projectile_.Get();
        if (namesOwner) ownCopy.currentTriggerUnit = owner;
        AffixesEffectGameManager::Instance()->TriggerEvent(AffixesEffectTriggerType::OnCreateProjectile, ownCopy);
    }

private:
    const EventRecord& event_;
    Loan<ProjectileBase> projectile_;
    bool isPending_;
};

// The whole part, and one more with the chance of the rest. Without a rest no die is thrown.
int WholeByChance(float number) {
    // For 2.3, `whole` is 2 and `rest` about 0.3, so the result is 3 in about 30% of the calls and
    // 2 otherwise.
    const int whole = FloorToInt(number);
    const float rest = number - static_cast<float>(whole);
    return rest > 0 && Range(0.f, 1.f) < rest ? whole + 1 : whole;
}

// Projectiles side by side. The owner's `split` adds more, but only of a Bullet.
class Fan {
public:
    // The die for `split` is thrown once per fan, not per shot. A count of 3 with a split of 1.5
    // gives 4 or 5 shots, each in half of the cases.
    Fan(const EventRecord& event, int count)
        : event_(event),
          count_(count),
          size_(count + WholeByChance(StatusOf(event.currenTotal.Get()).FinalValue(CharacterStatusType::split))) {}

    // `launch` gets each shot with its index, and its place in steps from the middle: -1, 0, 1, or -0.5, 0.5.
    template <class Launch>
    void Fire(const std::string& name, const Launch& launch) {
        for (int index = 0; index < size_; ++index) {
            Shot shot(event_, name);
            // The tag can be read only once a projectile exists, so `size_` starts with the extra
            // shots and drops back to `count_` before the first place is computed. With 3 shots
            // and 2 extra, a projectile that is no Bullet ends after index 2, with the places -1,
            // 0 and 1.
            if (!shot->HasTag(ProjectileTag::Bullet)) size_ = count_;
            launch(shot, index, static_cast<float>(index) - static_cast<float>(size_ - 1) / 2);
            shot.Announce(event_);
        }
    }

private:
    EventRecord event_;
    int count_, size_;
};

constexpr float longFlight = 10;  // seconds, for projectiles whose move ends them

// Flattens the direction first, so a fan stays level even if the aim points up or down. The sign
// is reversed: a place of 1 with a step of 15 turns by -15 degrees around the y axis.
Vec3 FannedOut(Vec3 direction, float angle) { return RotateAroundYAxis(RemoveY(direction), -angle); }

// Zero and negative angles both mean the configured one. The setting is needed only then, so an
// action with its own angle doesn't fail for lack of it.
float AngleOrDefault(float angle) { return angle > 0 ? angle : Need(TallivarGameConfigSetting::instance()).splitAngelOffset; }

// The two straight fans. `line` has the position, lifetime and speed of all.
void FireStraight(Fan& fan, const std::string& name, MoveRecord line, float damage, Vec3 direction, float step) {
    // `line` is this function's own copy, and each shot overwrites its direction.
    fan.Fire(name, [&](Shot& shot, int, float place) {
        line.Direction = Normalised(FannedOut(direction, place * step));
        shot.Prepare(damage, line.lifeTime);
        shot.Aim(line.Direction);
        shot.Move(line);
    });
}

MoveRecord ReadLine(const In<Position>& pos, const In<float>& lifeTime, const In<float>& speed) {
    MoveRecord line{.Position = pos()};
    line.lifeTime = lifeTime();
    line.Speed = speed();
    return line;
}

// Fails if no child has a box, so callers can use the result without a test. With several boxes,
// the first one found counts.
Collider& FirstBoxOf(const SceneObject& object) {
    for (Collider* collider : object.AllInChildren<Collider>()) {
        if (collider->GetShape().kind == ShapeKind::Box) return *collider;
    }
    FailForLackOf("box collider");
}

}  // namespace

ACTION(CreateLineProjectile, "投射物", "创建直线运动投射物", Constant<ProjectileName> projectile, In<Position> pos, In<float> lifeTime,
       In<float> speed, In<float> damageValue, In<Direction> direction) {
    // The inputs are read once, so all shots share them. If `split` adds one shot to a Bullet, the
    // two fly half a default step to either side of the direction, and none along it.
    const MoveRecord line = ReadLine(pos, lifeTime, speed);
    const float damage = damageValue();
    const Vec3 way = direction();
    Fan fan(event, 1);
    FireStraight(fan, projectile(), line, damage, way, AngleOrDefault(0));
}

ACTION(CreateMultiLineFixedAngleProjectile, "投射物", "创建多个固定角度间隔的直线运动投射物", In<int> num,
       Constant<ProjectileName> projectile, In<Position> pos, In<float> lifeTime, In<float> speed, In<float> damageValue,
       In<Direction> direction, In<float> betweenAngle) {
    Fan fan(event, num());
    const MoveRecord line = ReadLine(pos, lifeTime, speed);
    const float damage = damageValue();
    const Vec3 way = direction();
    FireStraight(fan, projectile(), line, damage, way, AngleOrDefault(betweenAngle()));
}

ACTION(CreateMultiProjectile, "", "", Constant<ProjectileName> projectile, In<int> num, In<float> betweenAngle, In<MoveSettings> moveData,
       In<float> damage) {
    const MoveRecord pattern = moveData();
    Fan fan(event, num());
    const float step = AngleOrDefault(betweenAngle()), damageValue = damage();
    fan.Fire(projectile(), [&](Shot& shot, int index, float place) {
        // Starts from the pattern again, so a shot's direction and index don't carry over to the
        // next. Unlike the straight fans, this one doesn't normalise the direction.
        MoveRecord move = pattern;
        move.Direction = FannedOut(pattern.Direction, place * step);
        move.index = static_cast<float>(index);
        shot.Prepare(damageValue, longFlight);
        if (!move.startRotationNotCombieToDirection) shot->Aim(move.Direction);
        shot.Move(move);
    });
}

ACTION(CreateParabolicProjectile, "投射物", "创建一个投射物", Constant<ProjectileName> projectile, Maybe<MoveSettings> moveData,
       Maybe<RotateSettings> rotateData, In<float> damage) {
    constexpr float step = 10;
    MoveRecord move = moveData.Or({.Direction = {1, 0, 0}});
    // This vector sets the direction of the shots below, so rotate settings override the direction
    // in the move settings. If both inputs are missing, it is +x.
    ProjectileComponent_RotateData rotate = rotateData.Or({.rotateVec = move.Direction});
    // Keeps both vectors on the same side in x. With x values of -1 and 1 the product is -1, so
    // the whole of `flipVec` is negated; if either x is 0, nothing changes.
    if (rotate.rotateVec.x * rotate.flipVec.x < 0) rotate.flipVec = -rotate.flipVec;
    const float damageValue = damage();

    Fan(event, 1).Fire(projectile(), [&](Shot& shot, int, float place) {
        // With one extra shot the places are -0.5 and 0.5, which gives offsets of -5 and 5
        // degrees; a single shot keeps 0.
        move.paraAngleOffset = place * step;
        move.Direction = FannedOut(rotate.rotateVec, move.paraAngleOffset);
        shot.Prepare(damageValue, longFlight);
        if (!move.startRotationNotCombieToDirection) shot->Aim(move.Direction);
        if (moveData) shot.Move(move);
        if (rotateData) shot->ComponentManager().InitRotateComponent(rotate);
    });
}

// The copy flies on like its source, from another place.
ACTION(CopyProjectile, "投射物", "复制投射物到目标位置", In<Projectile> projectile, In<Position> position) {
    const Loan<ProjectileBase> source = Present(projectile());
    const Vec3 place = position();
    if (!source) return;
    ProjectileBase& copy = Need(ProjectileLoadManager::instance()).CopyObject(source->GetObject()).Need<ProjectileBase>();
    // The copy takes the template and, in Init, the owner from its source, not from the event. A
    // source without an owner gives a copy without one.
    copy.FromEnhanceTemplate = source->FromEnhanceTemplate;
    // The particles stop before the move and play again after Init, so they start at the new
    // place.
    copy.StopParticleSystems(true);
    copy.GetObject().SetPosition(place);
    copy.Init(source->ownerTotal ? FindTotalManager::Instance()->GetTotalReference(*source->ownerTotal) : nullptr);
    copy.PlayParticleSystems();
}

// The first hit, on the unit that it starts at, has the damage of the template.
ACTION(CreateBounceProjectile, "投射物", "创建弹射型投射物", In<Projectile> projectile, In<Unit> targetUnit, In<int> bounceTimes,
       In<float> bounceRange, In<float> bounceInterval, In<float> damageValue, In<bool> repeatable) {
    Shot shot(event, projectile());
    BounceProjectile& chain = Need(shot.As<BounceProjectile>());
    CharacterTotalController* start = Present(targetUnit());
    shot.Init();
    if (start) shot.MoveTo(start->Position());
    chain.maxBounceCount = bounceTimes();
    chain.bounceInterval = bounceInterval();
    chain.repeatable = repeatable();
    chain.bounceRange = bounceRange();
    // The bounce settings must be in place before this call, which can already make the first hit.
    // The damage is set only afterwards; moving it up would change that hit too.
    chain.StartBounce(start);
    // The first hit may have ended the projectile, and `shot->` would then fail.
    if (!shot) return;
    shot->SetDamageValue(damageValue());
    shot.Source();

    EventRecord ownCopy = event;
    // Listeners get the id of this event's affix as the trigger, while the trigger unit stays that
    // of the event, because of the `false` below.
    ownCopy.triggerAffixesID = event.affixesID;
    shot.Announce(ownCopy, false);
}

ACTION(CreateFallDownProjectile, "投射物", "创建高空坠落投射物", In<int> num, Constant<ProjectileName> projectile, In<Position> targetPos,
       In<float> startHeight, In<float> dropSpeed, In<float> damageValue, In<float> raidus) {
    const int count = num();
    const float damage = damageValue(), speed = dropSpeed();
    EventRecord ownCopy = event;
    for (int index = 0; index < count; ++index) {
        const float height = startHeight(ownCopy);
        Shot shot(event, projectile());
        shot.Init();
        shot->SetDamageValue(damage);
        const Vec3 target = targetPos(ownCopy);
        // The height is an absolute y, not an offset from the target: a target at {4, 1, 2} with a
        // height of 10 starts the fall at {4, 10, 2}.
        shot.Move({.Position = {target.x, height, target.z}, .Direction = {0, -1, 0}, .Speed = speed, .lifeTime = longFlight});
        shot.Source();
        const float width = raidus(ownCopy);
        // An input of 3 gives the size {3, 1, 3}. Without a box collider the action fails here,
        // before Play, so a new projectile returns to its pool.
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
        // Another kind of projectile is launched all the same, but these four inputs have no
        // effect on it.
        if (auto* zone = shot.As<IntervalDamageRandomTargetProjectile>()) {
            zone->interval = pause;
            zone->radius = reach;
            zone->damageRadius = splash;
            zone->maxTargetCount = targets;
        }
        shot.Announce(ownCopy);
    }
}

// It can hit in the frame in which it is made. It isn't announced.
ACTION(CreateLaserProjectile, "投射物", "创建直线激光投射物", In<Projectile> projectile, In<Transform> bindStartTransform,
       In<Direction> startDirection, In<float> lifeTime, In<float> damage, In<float> damageInterval, In<float> rotateAngleSpeed,
       In<float> maxLength, In<float> radius) {
    // Held before the other inputs are read, so if one of them fails, or the projectile is no
    // laser, a new one goes back to its pool.
    Shot shot(event, projectile());
    LaserProjectile& beam = Need(shot.As<LaserProjectile>());
    SceneObject* start = Present(bindStartTransform());
    const Vec3 direction = startDirection();
    const float seconds = lifeTime(), damageValue = damage(), interval = damageInterval();
    const float turn = rotateAngleSpeed(), length = maxLength(), width = radius();

    shot.Prepare(damageValue, seconds);
    beam.bindStartTrans = start;
    beam.SetDamageInterval(interval);
    beam.rotateAngleSpeed = turn;
    beam.maxLength = length;
    beam.SetDirection(direction);
    beam.SetRadius(width);
    // This update by hand is what lets the beam hit in this frame. It has to follow all the
    // settings, and since the hit may end the beam, don't use `beam` after it.
    beam.OnUpdate(Time::Delta());
    shot.Play();
}

ACTION(CreateMeleeProjectile, "投射物", "创建近战投射物", Constant<ProjectileName> projectile, In<Position> pos, In<float> lifeTime,
       In<float> damageValue, In<Direction> direction) {
    Shot shot(event, projectile());
    const Vec3 way = direction();
    const float damage = damageValue();
    shot.Prepare(damage, lifeTime());
    // AngleBetween has no sign, so z decides the side. A positive turn around y takes +x towards
    // -z, so for -z the yaw is 90, and for +z it is -90.
    const float angle = AngleBetween(way, {1, 0, 0});
    shot.Yaw(way.z < 0 ? angle : -angle);
    shot.MoveTo(pos());
    EventRecord ownCopy = event;
    shot.Announce(ownCopy);
}

// They orbit the target. Only an owner that has a cast manager announces them.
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
        // Without a target to follow, the action fails here and a new shot goes back to its pool,
        // while those of earlier passes keep flying.
        shot.MoveTo(Need(orbit.bindTransform).Position());
        orbit.rotateRadiusValue = raidus(ownCopy);
        orbit.startTimeElapsed = startRotateAngle.Or(0, ownCopy);
        orbit.multiStartAngleDelta = multiStartAngleDelta.Or(0, ownCopy);
        // All passes share `orbit`, so a value that differs between the shots must be set again
        // before Move.
        orbit.index = static_cast<float>(index);
        orbit.rotateCurve = CurveByID(animationCurveID(ownCopy));
        shot.Move(orbit);
        // Needs an owner even for a plain Play. A shot that is only played isn't written into
        // `ownCopy`, so the inputs of the next one don't see it.
        Need(event.currenTotal).castProjectileManager ? shot.Announce(ownCopy) : shot.Play();
    }
}

// Areas that stay where they are put. They aren't announced.
ACTION(CreateSustainedEffectProjectile, "投射物", "修改持续生效型投射物", In<int> num, In<Projectile> projectile, In<float> lifeTime,
       In<Position> pos, In<float> damageInterval, In<float> damage, In<float> radius) {
    const int count = num();
    const float seconds = lifeTime(), interval = damageInterval(), damageValue = damage(), reach = radius();
    for (int index = 0; index < count; ++index) {
        // The input is evaluated in each pass and has to give a new projectile each time to make
        // several areas. One that already flies would only be set up again.
        Shot shot(event, projectile());
        shot.Prepare(damageValue, seconds);
        shot->SetDamageInterval(interval);
        shot.MoveTo(pos());
        if (auto* area = shot.As<SustainedEffectProjectile>()) area->SetEffectRadius(reach);
        shot.Play();
    }
}

// Boomerangs, evenly around a circle. They have no source, and aren't announced.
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
        // For 4 boomerangs the angles are 0, 90, 180 and 270 degrees. With a count of 0 the loop
        // doesn't run, so nothing is divided by 0.
        const float angle = 360.f / static_cast<float>(count) * static_cast<float>(index);
        Shot shot(event, projectile());
        flight.Position = position();
        shot.Init();
        shot.Yaw(angle);
        shot->SetDamageValue(damage);
        shot->SetDieTime(flight.lifeTime);
        // The y part is dropped before normalising, so a slanted direction still gives a level one
        // of length 1.
        flight.Direction = Normalised(RemoveY(RotateAroundYAxis(first, angle)));
        flight.offsetRange = randomAngleRange();
        shot.Move(flight);
        // Other kinds are launched too, without these two switches.
        if (auto* boomerang = shot.As<SwingFlyProjectile>()) {
            boomerang->Catchable = catchable;
            boomerang->Returnable = true;
        }
        shot.Play();
    }
}

}  // namespace tallivar::rules
