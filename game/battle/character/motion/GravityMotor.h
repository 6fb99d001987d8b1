#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "engine/physics/Body.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

// A component beside a motor that pulls its object another way than the world does.
class ICustomGravity {
public:
    virtual Vec3 GravityForce() const = 0;
    virtual Vec3 GravityRealForce() const = 0;
    virtual bool NeedGravity() const = 0;
    virtual void ClearForceState() = 0;

protected:
    ~ICustomGravity() = default;
};

// What moves a body: a character, a thrown thing, a swinging prop.
//
// Only the motor may touch the body's velocity, mass and axis locks, because it keeps them scaled by the object's own time. All velocities
// here are unscaled, so what was written reads back the same in slow motion. "Local" is the frame whose y points against gravity. Input,
// impulses and outside forces that a frame asks for happen in the next physics step.
class GravityMotor : public Component, public ITimeScaleObj {
public:
    static void Describe(Fields<GravityMotor>& f);

    Ref<Body> body;  // the one beside it, unless another is named
    bool useCustomGravity = false;
    float baseMaxMoveSpeed = 6;

    // Switched off, its physics step does nothing. Either way it comes to rest
    bool Enable() const { return enable_; }
    void SetEnable(bool enable);
    // For an object that is used again: forgets all that moved it or was about to.
    virtual void ClearMotionState();

    // Which way is up
    Vec3 CurrentGravity() const;
    Vec3 CurrentRealGravity() const;
    Vec3 MotorUp() const { return motorUp_; }
    Vec3 MotorRight() const;
    Vec3 MotorForward() const;
    Quat GravityRotate() const { return gravityRotate_; }
    Quat InverseGravityRotate() const { return glm::conjugate(gravityRotate_); }
    Vec3 TransToLocalDir(Vec3 worldDir) const { return InverseGravityRotate() * worldDir; }
    Vec3 TransToWorldDir(Vec3 localDir) const { return gravityRotate_ * localDir; }
    // Turns the local frame to the gravity of this moment.
    void SetGravityRotate();

    // Its velocity. One that is written during a pause is lost: see SetPush
    Vec3 WorldVelocity() const;
    void SetWorldVelocity(Vec3 velocity);
    Vec3 LocalVelocity() const { return TransToLocalDir(WorldVelocity()); }
    void SetLocalVelocity(Vec3 velocity) { SetWorldVelocity(TransToWorldDir(velocity)); }
    void SetLocalVelocityX(float x) { SetLocalVelocityOn(0, x); }
    void SetLocalVelocityY(float y) { SetLocalVelocityOn(1, y); }
    void SetLocalVelocityZ(float z) { SetLocalVelocityOn(2, z); }
    virtual void AddVelocity(Vec2 move, float deltaTime);
    // During a pause or freeze: the velocity with which it will go on.
    Vec3 RealLocalVe() const { return tempVe_ ? *tempVe_ : LocalVelocity(); }
    Vec3 RealWorldVe() const { return tempVe_ ? TransToWorldDir(*tempVe_) : WorldVelocity(); }

    // Where it is heading, and the turn that lays a picture along a direction or along its flight
    virtual Vec3 CurrentDir() const { return LocalVelocity(); }
    virtual void SetCurrentDir(Vec3 localDir) {}
    virtual Quat VeRotate(Vec3 worldDir) const;
    Quat VelocityRotate() const { return VeRotate(WorldVelocity()); }

    // Move input. It holds until it is cleared. Half a stick asks for half the speed; a direction in space asks for all of it
    virtual float MaxMoveSpeed() const { return baseMaxMoveSpeed; }
    void SetInput(Vec2 inputXZ);
    void SetInput(Vec3 inputXYZ);
    void ClearInput() { SetInput(Vec2()); }
    Vec2 PushVe() const { return pushVe_; }
    void SetPushVe(Vec2 push);
    Vec2 CacheHasDirPushVec() const { return lastPushVe_; }

    // What acts on it from outside, in the world's axes. An impulse replaces one that still waits; forces add up; velocities only carry
    // it sideways, those with a key until they are removed, of the others the strongest for one step
    void AddImpulseWorld(Vec3 deltaVelocity) { outside_.impulse = deltaVelocity; }
    void AddOrUpdateExternalForce(Vec3 acceleration) { outside_.acceleration += acceleration; }
    int AddOrUpdateExternalVelocity(int key, Vec3 velocity);
    void RemoveExternalVelocity(int key);
    void AddExternalVelocityThisFixed(Vec3 velocity);

    // Its own time. At the rate 0 it is paused
    TimeScaleTag Tag() const override { return TimeScaleTag::Motor; }
    float CurrentTimeRate() const { return rate_; }
    void SetTimeScale(std::optional<float> scale, int priority) override;
    void ClearTimeScale() { SetTimeScale(std::nullopt, 0); }

    // The stop at a hit. Of a pause and a freeze the first holds velocity and locks back, and the first release returns them
    virtual void SetFrozen();
    virtual void FrozenRecovery();
    void RecordTempVe();
    const std::optional<Vec3>& TempVe() const { return tempVe_; }
    // Sets the velocity now, or if it is held back, at the release.
    void SetPush(Vec3 worldVelocity);

    void OnCreated() override;
    void OnEnabled() override { TimeScaleInit(); }
    void OnDisabled() override { TimeScaleRemove(); }
    void OnStep() override;

protected:
    bool IsRunning() const { return enable_ && rate_ > 0; }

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
    std::optional<Vec3> pausedVelocity_;  // in the world's axes; what is read at the rate 0
    std::optional<Vec3> tempVe_;          // local
    std::optional<AxisLocks> heldLocks_;
};

}  // namespace tallivar
