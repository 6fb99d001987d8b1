#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Collider;
class Solid;

// Directions and rotations that are blocked, along and around the world's axes.
enum class AxisLocks { None = 0, X = 1, Y = 2, Z = 4, Position = 7, TurnX = 8, TurnY = 16, TurnZ = 32, Rotation = 56, All = 63 };
template <>
inline constexpr EnumName EnumNames<AxisLocks>[] = {
    {AxisLocks::None, "None"},         {AxisLocks::X, "X"},         {AxisLocks::Y, "Y"},         {AxisLocks::Z, "Z"},
    {AxisLocks::Position, "Position"}, {AxisLocks::TurnX, "TurnX"}, {AxisLocks::TurnY, "TurnY"}, {AxisLocks::TurnZ, "TurnZ"},
    {AxisLocks::Rotation, "Rotation"}, {AxisLocks::All, "All"}};
constexpr AxisLocks operator|(AxisLocks a, AxisLocks b) { return static_cast<AxisLocks>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr AxisLocks operator&(AxisLocks a, AxisLocks b) { return static_cast<AxisLocks>(static_cast<int>(a) & static_cast<int>(b)); }

// Lets physics move its object: it falls, pushes and is pushed, with all solid colliders at and below it. The object's transform may be
// changed at any time, and takes effect at once. After being disabled and enabled, the body is at rest.
class Body final : public Component {
public:
    static constexpr int order = -21;

    Body();
    ~Body() override;

    // Velocities in metres and radians a second. Setting one wakes the body, and the new value can be read at once.
    Vec3 Velocity() const { return velocity_; }
    void SetVelocity(Vec3 velocity);
    Vec3 Spin() const { return spin_; }
    void SetSpin(Vec3 spin);
    // Moves the body to this position in the next physics step. A kinematic body pushes what is in its way.
    void MoveTo(Vec3 position) { goal_ = position; }
    bool IsSleeping() const { return sleeping_; }
    void Sleep();
    void Wake();

    // The body's mass, and the directions and rotations that are blocked.
    float Mass() const { return mass_; }
    void SetMass(float mass);
    AxisLocks Locks() const { return locks_; }
    void SetLocks(AxisLocks locks);
    // Whether the body walks or stands by itself, like a creature. Among such bodies, those that walk can't push those that stand, and have
    // to go round them, unless they are more than ten times as heavy. But as soon as anything else touches one of them, such as the hero or
    // a body that is thrown, all push each other.
    void SetOnFoot(bool onFoot);
    // Whether the body is moved only by code, and not by gravity or by other bodies.
    bool IsKinematic() const { return kinematic_; }
    void SetKinematic(bool kinematic);
    // How much the body is slowed down by what it touches. If either of two touching bodies has a friction of 0, there is none.
    float Friction() const { return friction_; }
    void SetFriction(float friction);

    // Whether the body falls. It uses its own gravity if that is set, otherwise that of the world.
    bool UsesGravity() const { return usesGravity_; }
    void SetUsesGravity(bool uses);
    std::optional<Vec3> OwnGravity() const { return ownGravity_; }
    void SetOwnGravity(std::optional<Vec3> gravity);

    static void Describe(Fields<Body>& f);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Collider;
    friend class PhysicsWorld;

    template <class T>
    void Change(T& property, const T& value);
    bool IsSound(Vec3 motion) const;
    void TellCollidersBelow(const SceneObject& object);

    // Called once in each step, before and after the simulation of all solids.
    void BeforeStep(Vec3 worldGravity);
    void AfterStep();
    // Moves a body that can't collide with anything.
    void Fly(Vec3 gravity);
    void MakeSolid();
    void DropSolid();
    // Called when the body's object, or that of one of its colliders, has moved.
    void NoticeMove(const Collider& collider);
    void Place(Vec3 position, Quat rotation);

    Vec3 velocity_, spin_;
    float mass_ = 1, friction_ = 0.6f;
    AxisLocks locks_ = AxisLocks::None;
    std::optional<Vec3> ownGravity_, goal_;
    bool kinematic_ = false, usesGravity_ = true, onFoot_ = false, sleeping_ = false;

    // The following values are only set while the body is enabled. Without solid colliders there is no `solid_`, and the body is moved by
    // Fly instead of the simulation.
    std::vector<Collider*> colliders_;
    std::unique_ptr<Solid> solid_;
    Vec3 knownPosition_;
    Quat knownRotation_;
    bool changed_ = false, woken_ = false;
};

}  // namespace tallivar
