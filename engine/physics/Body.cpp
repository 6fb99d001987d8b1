/*
 * Couples an object's transform to its solid in the physics simulation. Before a step, BeforeStep
 * builds a missing solid and hands over what code has changed; afterwards AfterStep fetches the
 * resulting motion, and Place writes it to the object. Setters change the fields at once and raise
 * changed_ or woken_, which a later BeforeStep consumes. knownPosition_ and knownRotation_ hold
 * the transform both sides last agreed on, so a difference from them means that the object was
 * moved from outside.
 */
#include "engine/physics/Body.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsWorld.h"

namespace tallivar {
namespace {

// 1 for each of three axes that is free, starting with the given lock.
Vec3 Freedom(AxisLocks locks, AxisLocks first) {
    // Dividing shifts the wanted three bits to the bottom. Y, TurnX and TurnZ together are 42;
    // divided by TurnX, which is 8, that gives 5, so the result is (0, 1, 0) and only turning
    // around Y is free.
    const int bits = static_cast<int>(locks) / static_cast<int>(first);
    return {!(bits & 1), !(bits & 2), !(bits & 4)};
}

SolidPart PartOf(const Collider& collider, const SceneObject& body) {
    PlacedShape shape = collider.Placed();
    // The shape is expressed relative to the body, so moving the body together with its colliders
    // doesn't count as a change of parts. The conjugate is the inverse of a unit quaternion.
    const glm::mat3 back = glm::mat3_cast(glm::conjugate(body.Rotation()));
    shape.centre = back * (shape.centre - body.Position());
    shape.axes = back * shape.axes;
    return {collider.Id(), shape, collider.GetObject().Layer()};
}

}  // namespace

REGISTER(Body);

void Body::Describe(Fields<Body>& f) {
    f("mass", &Body::Mass, &Body::SetMass);
    f("locks", &Body::Locks, &Body::SetLocks);
    f("kinematic", &Body::IsKinematic, &Body::SetKinematic);
    f("friction", &Body::Friction, &Body::SetFriction);
    f("usesGravity", &Body::UsesGravity, &Body::SetUsesGravity);
    f("gravity", &Body::OwnGravity, &Body::SetOwnGravity);
}

Body::Body() = default;
Body::~Body() = default;

void Body::SetVelocity(Vec3 velocity) {
    if (!kinematic_ && IsSound(velocity)) velocity_ = velocity;
    Wake();
}

void Body::SetSpin(Vec3 spin) {
    if (!kinematic_ && IsSound(spin)) spin_ = spin;
    Wake();
}

bool Body::IsSound(Vec3 motion) const {
    // One component that is infinite or not a number spoils the sum, so a single test covers all
    // three. The setters then keep the old value.
    if (std::isfinite(SquaredLength(motion))) return true;
    Log::ErrorOnce("The body of {0} is given a motion that is no number", ObjectName());
    return false;
}

void Body::Sleep() {
    velocity_ = spin_ = {};
    sleeping_ = true;
    // Cancels a pending wake-up, so that the next BeforeStep doesn't hand a motion to the solid
    // that was just put to sleep.
    woken_ = false;
    if (solid_) solid_->Sleep();
}

void Body::Wake() {
    sleeping_ = false;
    woken_ = true;
}

template <class T>
void Body::Change(T& property, const T& value) {
    // Setting the value a property already has must not wake a sleeping body, so code may do it in
    // every frame.
    if (std::exchange(property, value) == value) return;
    changed_ = true;
    Wake();
}

void Body::SetMass(float mass) { Change(mass_, std::max(mass, 1e-7f)); }
void Body::SetLocks(AxisLocks locks) { Change(locks_, locks); }
void Body::SetFriction(float friction) { Change(friction_, std::max(friction, 0.f)); }
void Body::SetUsesGravity(bool uses) { Change(usesGravity_, uses); }
void Body::SetOwnGravity(std::optional<Vec3> gravity) { Change(ownGravity_, gravity); }

void Body::SetOnFoot(bool onFoot) {
    // Stored as well, because there may be no solid yet. MakeSolid passes it on.
    onFoot_ = onFoot;
    if (solid_) solid_->SetOnFoot(onFoot);
}

// The library only notices this change if the body is removed from its world and added again.
void Body::SetKinematic(bool kinematic) {
    if (kinematic == kinematic_) return;
    Change(kinematic_, kinematic);
    velocity_ = spin_ = {};
    solid_.reset();
}

void Body::OnEnabled() {
    The<PhysicsWorld>().Add(*this);
    TellCollidersBelow(GetObject());
}

// The loop ends only if FindBody takes the collider off colliders_, so FindBody must not find this
// body again while it is being disabled.
void Body::OnDisabled() {
    The<PhysicsWorld>().Remove(*this);
    while (!colliders_.empty()) colliders_.back()->FindBody();
    solid_.reset();
    velocity_ = spin_ = {};
    goal_.reset();
    sleeping_ = false;
}

void Body::TellCollidersBelow(const SceneObject& object) {
    ForEachCollider(object, [](Collider& collider) { collider.FindBody(); });
    for (const SceneObject* child : object.Children()) TellCollidersBelow(*child);
}

void Body::NoticeMove(const Collider& collider) {
    // Volumes are never part of the solid, so their moves don't matter here.
    if (solid_ && !collider.IsVolume() && !solid_->Has(PartOf(collider, GetObject()))) DropSolid();
}

// With other parts the body may no longer be supported, so it must wake up.
void Body::DropSolid() {
    if (solid_) Wake();
    solid_.reset();
}

void Body::MakeSolid() {
    Simulation& simulation = The<PhysicsWorld>().GetSimulation();
    for (const Collider* collider : colliders_) {
        if (collider->IsVolume()) continue;
        if (!solid_) solid_ = std::make_unique<Solid>(simulation);
        solid_->Add(PartOf(*collider, GetObject()));
    }
    if (!solid_) return;
    knownPosition_ = GetObject().Position();
    knownRotation_ = GetObject().Rotation();
    solid_->Enter(kinematic_ ? Solid::Kind::Kinematic : Solid::Kind::Free, knownPosition_, knownRotation_);
    solid_->SetOnFoot(onFoot_);
    // A new solid knows neither mass nor motion, so both are marked for BeforeStep to hand over. A
    // sleeping body stays asleep instead.
    changed_ = true;
    woken_ = !sleeping_;
    if (sleeping_) solid_->Sleep();
}

void Body::BeforeStep(Vec3 worldGravity) {
    SceneObject& object = GetObject();
    const Vec3 gravity = usesGravity_ && !kinematic_ ? ownGravity_.value_or(worldGravity) : Vec3(0);
    const Vec3 moves = Freedom(locks_, AxisLocks::X), turns = Freedom(locks_, AxisLocks::TurnX);
    velocity_ *= moves;
    spin_ *= turns;
    if (!solid_) MakeSolid();
    const std::optional<Vec3> goal = std::exchange(goal_, std::nullopt);
    // Without a kinematic solid the goal is a plain jump: the object is moved here, and the
    // comparison below passes the new place to the solid. A kinematic one is swept there further
    // down.
    if (goal && !(solid_ && kinematic_)) object.SetPosition(*goal);

    if (!solid_) return Fly(gravity * moves);

    if (object.Position() != knownPosition_ || object.Rotation() != knownRotation_) {
        knownPosition_ = object.Position();
        knownRotation_ = object.Rotation();
        solid_->Put(knownPosition_, knownRotation_);
        woken_ = true;
    }
    if (goal && kinematic_) {
        solid_->Sweep(*goal, knownRotation_);
        Place(*goal, knownRotation_);
    }
    if (std::exchange(changed_, false)) solid_->SetNature({mass_, friction_, gravity, moves, turns});
    // The exchange stands first so that the mark is also cleared for a kinematic body, which takes
    // no velocity.
    if (std::exchange(woken_, false) && !kinematic_) solid_->SetMotion({velocity_, spin_});
}

void Body::Fly(Vec3 gravity) {
    if (kinematic_ || sleeping_) return;
    // The velocity changes before the position. From rest, with a gravity of -10 and a step of
    // 0.02, it becomes -0.2 and the body moves by -0.004.
    velocity_ += gravity * Time::step;
    // The spin's direction is the axis and its length the speed. Multiplying from the left turns
    // around the world's axes.
    const Quat turn = AngleAxis(Degrees(glm::length(spin_)) * Time::step, spin_);
    Place(GetObject().Position() + velocity_ * Time::step, glm::normalize(turn * GetObject().Rotation()));
}

void Body::AfterStep() {
    if (!solid_ || kinematic_) return;
    const bool slept = std::exchange(sleeping_, solid_->IsSleeping());
    // The step in which the body falls asleep is still copied, so that the object gets its final
    // place.
    if (slept && sleeping_) return;
    const Solid::Motion motion = solid_->GetMotion();
    velocity_ = motion.velocity;
    spin_ = motion.spin;
    const Quat rotation = spin_ == Vec3(0) ? knownRotation_ : solid_->Rotation();
    // The position is asked for with the rotation that the object will have, so that the two fit
    // together.
    Place(solid_->Position(rotation), rotation);
}

// If the body can't rotate, the object's rotation isn't written, because characters store their facing there and compare it exactly.
void Body::Place(Vec3 position, Quat rotation) {
    SceneObject& object = GetObject();
    if (spin_ != Vec3(0)) object.SetRotation(rotation);
    if (position != object.Position()) object.SetPosition(position);
    // Read back from the object, because BeforeStep compares exactly and must not mistake this
    // write for a move from outside.
    knownPosition_ = object.Position();
    knownRotation_ = object.Rotation();
}

}  // namespace tallivar
