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

// What a body must not do, along and about the world's axes.
enum class AxisLocks { None = 0, X = 1, Y = 2, Z = 4, Position = 7, TurnX = 8, TurnY = 16, TurnZ = 32, Rotation = 56, All = 63 };
template <>
inline constexpr EnumName EnumNames<AxisLocks>[] = {
    {AxisLocks::None, "None"},         {AxisLocks::X, "X"},         {AxisLocks::Y, "Y"},         {AxisLocks::Z, "Z"},
    {AxisLocks::Position, "Position"}, {AxisLocks::TurnX, "TurnX"}, {AxisLocks::TurnY, "TurnY"}, {AxisLocks::TurnZ, "TurnZ"},
    {AxisLocks::Rotation, "Rotation"}, {AxisLocks::All, "All"}};
constexpr AxisLocks operator|(AxisLocks a, AxisLocks b) { return static_cast<AxisLocks>(static_cast<int>(a) | static_cast<int>(b)); }
constexpr AxisLocks operator&(AxisLocks a, AxisLocks b) { return static_cast<AxisLocks>(static_cast<int>(a) & static_cast<int>(b)); }

// Lets physics move its object: it falls, pushes and is pushed with all the solid colliders at and below it.
// The object's transform may be set at any time and counts at once. Switched off and on, the body comes back at rest.
class Body final : public Component {
public:
    static constexpr int order = -21;

    Body();
    ~Body() override;

    // Motion, in metres and radians a second. What is written wakes it and reads back at once.
    Vec3 Velocity() const { return velocity_; }
    void SetVelocity(Vec3 velocity);
    Vec3 Spin() const { return spin_; }
    void SetSpin(Vec3 spin);
    // Goes there in the next step. A kinematic body pushes what stands in its way.
    void MoveTo(Vec3 position) { goal_ = position; }
    bool IsSleeping() const { return sleeping_; }
    void Sleep();
    void Wake();

    // What it is like.
    float Mass() const { return mass_; }
    void SetMass(float mass);
    AxisLocks Locks() const { return locks_; }
    void SetLocks(AxisLocks locks);
    // A kinematic body goes only where it is put.
    bool IsKinematic() const { return kinematic_; }
    void SetKinematic(bool kinematic);
    // Where two meet, 0 on either side means none.
    float Friction() const { return friction_; }
    void SetFriction(float friction);

    // It falls by its own gravity if it has one, else by that of the world.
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

    // One step, around the simulation of all solids.
    void BeforeStep(Vec3 worldGravity);
    void AfterStep();
    // The step of a body that nothing can stop.
    void Fly(Vec3 gravity);
    void MakeSolid();
    void DropSolid();
    // Its object, or that of one of its colliders, has moved.
    void NoticeMove(const Collider& collider);
    void Place(Vec3 position, Quat rotation);

    Vec3 velocity_, spin_;
    float mass_ = 1, friction_ = 0.6f;
    AxisLocks locks_ = AxisLocks::None;
    std::optional<Vec3> ownGravity_, goal_;
    bool kinematic_ = false, usesGravity_ = true, sleeping_ = false;

    // While it is on. It has a solid only if it has solid colliders; else it flies by itself.
    std::vector<Collider*> colliders_;
    std::unique_ptr<Solid> solid_;
    Vec3 knownPosition_;
    Quat knownRotation_;
    bool changed_ = false, woken_ = false;
};

}  // namespace tallivar
