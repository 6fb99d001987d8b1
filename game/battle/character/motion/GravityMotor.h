#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Body.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

// The interface of a component that gives the object of a motor its own gravity.
class ICustomGravity {
public:
    virtual Vec3 GravityForce() const = 0;
    virtual Vec3 GravityRealForce() const = 0;
    virtual bool NeedGravity() const = 0;
    virtual void ClearForceState() = 0;

protected:
    ~ICustomGravity() = default;
};

// Moves a body, such as a character, a projectile or a swinging prop.
//
// Only the motor may set the body's velocity, mass and axis locks, because it scales them by the object's own time. All velocities in this
// class are unscaled, so they are the same in slow motion. "Local" coordinates have their y axis against gravity. Input, impulses and
// external forces apply in the next physics step.
class GravityMotor : public Component, public ITimeScaleObj {
public:
    static void Describe(Fields<GravityMotor>& f);

    Ref<Body> body;  // the physics body that is moved; by default the one on the same object
    bool useCustomGravity = false;
    float baseMaxMoveSpeed = 6;

    // If disabled, the motor does nothing in its physics step. Each call of SetEnable stops the body
    bool Enable() const { return enable_; }
    void SetEnable(bool enable);
    // Resets velocity, input and pending forces, for objects that are reused.
    virtual void ClearMotionState();

    // The gravity that applies to the body, and the local axes that follow from it
    Vec3 CurrentGravity() const;
    Vec3 CurrentRealGravity() const;
    Vec3 MotorUp() const { return motorUp_; }
    Vec3 MotorRight() const;
    Vec3 MotorForward() const;
    Quat GravityRotate() const { return gravityRotate_; }
    Quat InverseGravityRotate() const { return glm::conjugate(gravityRotate_); }
    Vec3 TransToLocalDir(Vec3 worldDir) const { return InverseGravityRotate() * worldDir; }
    Vec3 TransToWorldDir(Vec3 localDir) const { return gravityRotate_ * localDir; }
    // Aligns the motor's local axes with the current gravity.
    void SetGravityRotate();

    // The velocity of the body. Don't set it during a pause, where it would be lost: use SetPush
    Vec3 WorldVelocity() const;
    void SetWorldVelocity(Vec3 velocity);
    Vec3 LocalVelocity() const { return TransToLocalDir(WorldVelocity()); }
    void SetLocalVelocity(Vec3 velocity) { SetWorldVelocity(TransToWorldDir(velocity)); }
    void SetLocalVelocityX(float x) { SetLocalVelocityOn(0, x); }
    void SetLocalVelocityY(float y) { SetLocalVelocityOn(1, y); }
    void SetLocalVelocityZ(float z) { SetLocalVelocityOn(2, z); }
    virtual void AddVelocity(Vec2 move, float deltaTime);
    // The current velocity, or during a pause or freeze the one with which the body will continue.
    Vec3 RealLocalVe() const { return tempVe_ ? *tempVe_ : LocalVelocity(); }
    Vec3 RealWorldVe() const { return tempVe_ ? TransToWorldDir(*tempVe_) : WorldVelocity(); }

    // The direction of movement, of any length and in coordinates whose y axis is against gravity, and rotations that align an object with
    // a direction or with the velocity
    virtual Vec3 CurrentDir() const { return LocalVelocity(); }
    virtual void SetCurrentDir(Vec3 localDir) {}
    virtual Quat VeRotate(Vec3 worldDir) const;
    Quat VelocityRotate() const { return VeRotate(WorldVelocity()); }

    // Move input, which applies until it is cleared. The length of a Vec2 scales the speed, while a Vec3 always means full speed
    virtual float MaxMoveSpeed() const { return baseMaxMoveSpeed; }
    void SetInput(Vec2 inputXZ);
    void SetInput(Vec3 inputXYZ);
    void ClearInput() { SetInput(Vec2()); }
    Vec2 PushVe() const { return pushVe_; }
    void SetPushVe(Vec2 push);
    Vec2 CacheHasDirPushVec() const { return lastPushVe_; }

    // External influences, in world coordinates. A new impulse replaces one that is still waiting. Forces are added up. Velocities only
    // move the body horizontally: one with a key lasts until it is removed, and of those without a key only the strongest applies, for one
    // step
    void AddImpulseWorld(Vec3 deltaVelocity) { outside_.impulse = deltaVelocity; }
    void AddOrUpdateExternalForce(Vec3 acceleration) { outside_.acceleration += acceleration; }
    int AddOrUpdateExternalVelocity(int key, Vec3 velocity);
    void RemoveExternalVelocity(int key);
    void AddExternalVelocityThisFixed(Vec3 velocity);

    // The motor's own time scale. At 0 the body is paused
    TimeScaleTag Tag() const override { return TimeScaleTag::Motor; }
    float CurrentTimeRate() const { return rate_; }
    void SetTimeScale(std::optional<float> scale, int priority) override;
    void ClearTimeScale() { SetTimeScale(std::nullopt, 0); }

    // Freezes the body during a hit-stop. If pause and freeze overlap, the first one stores the body's velocity and axis locks, and they
    // are restored as soon as one of them ends
    virtual void SetFrozen();
    virtual void FrozenRecovery();
    void RecordTempVe();
    const std::optional<Vec3>& TempVe() const { return tempVe_; }
    // Sets the body's whole velocity. During a pause or freeze it applies afterwards.
    void SetPush(Vec3 worldVelocity);

    void OnCreated() override;
    void OnEnabled() override { TimeScaleInit(); }
    void OnDisabled() override { TimeScaleRemove(); }
    void OnStep() override;

protected:
    bool IsRunning() const { return enable_ && rate_ > 0; }
    // Whether the body moves just as the input says: nothing throws, pushes or pulls it.
    bool MovesByItself() const;

    bool enable_ = true;

private:
    struct OutsideInfluences {
        Vec3 impulse, acceleration, strongestOffer;
        std::vector<std::pair<int, Vec3>> byKey;
    };

    void FindParts();
    void SetLocalVelocityOn(int axis, float value);
    Vec3 TakeOutsideInfluences();
    void Pause(Vec3 velocity);
    void Resume();
    void LockBody();
    void UnlockBody();
    void StopBody();
    void ScaleMass();

    Ref<ICustomGravity> custom_;
    Vec3 motorUp_{0, 1, 0};
    Quat gravityRotate_;

    Vec2 pushVe_, lastPushVe_;
    Vec3 desiredVelocity_;
    OutsideInfluences outside_;

    float rate_ = 1;
    std::optional<float> unscaledMass_;
    std::optional<Vec3> pausedVelocity_;  // velocity of a paused body in the world; WorldVelocity returns it while the time scale is 0
    std::optional<Vec3> tempVe_;          // velocity after the current pause or freeze, in coordinates whose y axis is against gravity
    std::optional<AxisLocks> heldLocks_;
};

}  // namespace tallivar
