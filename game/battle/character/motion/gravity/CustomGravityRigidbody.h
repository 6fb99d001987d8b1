#pragma once

#include <optional>

#include "engine/core/fields/EnumNames.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

// The one world axis that a body may turn about.
enum class TurnAxis { None, LockX, LockY, LockZ };
ENUM_NAMES(TurnAxis, None, LockX, LockY, LockZ);

// A body that is pulled by gravity sources (`GravityCenter`) instead of the world's gravity; outside all of them it has none.
// Of the offers in one update the deepest source's wins, and among those the nearest.
class CustomGravityRigidbody final : public Component, public ICustomGravity {
public:
    // After the sources and before the motors, so that an offer counts in its own step.
    static constexpr int order = -1;

    static void Describe(Fields<CustomGravityRigidbody>& f);

    bool needGravity = true;
    bool hasGravityRate = false;
    float gravityRate = 1;
    Vec3 gravityOffset;  // angles by which the offered force is turned
    Vec3 centerOffset;
    float GravityRate() const { return hasGravityRate ? gravityRate : 1; }
    Vec3 CenterPos() const;
    GravityMotor* Motor() const { return motor_.Get(); }

    // The force
    void SetGravityForce(Vec3 addForce, int depth, float distance);
    Vec3 GravityForce() const override { return force_ * GravityRate(); }
    Vec3 GravityRealForce() const override { return force_; }
    bool NeedGravity() const override { return needGravity; }
    void ClearForceState() override;

    // Turning so that `lookAxis` follows the force
    bool isRotate = true;
    float rotationSpeed = 1;
    Vec3 lookAxis{1, 0, 0};
    TurnAxis vectorType = TurnAxis::None;
    Quat GetLockQua(Quat rotation) const;
    void RotationNow(Quat rotation);
    void RotationNowPublic(Quat rotation) { RotationNow(GetLockQua(rotation)); }
    // Goes part of the way, about its centre.
    void RotationChange(Quat target, float deltaTime);
    // The last change of the look rotation, and that rotation's angle from a turn of one degree about y
    const std::optional<Quat>& OffsetQua() const { return offsetQua_; }
    float Angle() const;

    void OnCreated() override;
    void OnStep() override;
    void OnFrame() override;

private:
    void Update(float deltaTime);
    void Rotation(Vec3 force, float deltaTime);
    Quat LookQuaSet(Vec3 force) const;
    void EmptySlot();

    Ref<GravityMotor> motor_;
    Ref<Body> body_;
    Vec3 force_, offer_;
    int offerDepth_ = 0;
    std::optional<float> offerDistance_;
    Quat currentDir_, lookToUp_, lookToForward_;
    std::optional<Quat> offsetQua_;
};

}  // namespace tallivar
