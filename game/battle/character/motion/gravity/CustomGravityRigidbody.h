#pragma once

#include <optional>

#include "engine/core/fields/EnumNames.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

// The only world axis about which a body may rotate. With None, it may rotate about all of them.
enum class TurnAxis { None, LockX, LockY, LockZ };
ENUM_NAMES(TurnAxis, None, LockX, LockY, LockZ);

// Gives a body the gravity of nearby sources (`GravityCenter`) instead of the world's gravity. Without a source in range there is no
// gravity. If there are several, the one with the highest `depth` applies, and among equals the nearest.
class CustomGravityRigidbody final : public Component, public ICustomGravity {
public:
    // The update order. At -1, bodies are updated after the gravity sources and before the motors, so that a source's force applies in the
    // same step.
    static constexpr int order = -1;

    static void Describe(Fields<CustomGravityRigidbody>& f);

    bool needGravity = true;
    bool hasGravityRate = false;
    float gravityRate = 1;
    Vec3 gravityOffset;  // rotates the gravity that the source exerts on this body, in degrees per axis
    Vec3 centerOffset;
    float GravityRate() const { return hasGravityRate ? gravityRate : 1; }
    Vec3 CenterPos() const;
    GravityMotor* Motor() const { return motor_.Get(); }

    // Called by each gravity source in range. The body uses the force with the highest depth, and among equals that of the nearest source
    void SetGravityForce(Vec3 addForce, int depth, float distance);
    Vec3 GravityForce() const override { return force_ * GravityRate(); }
    Vec3 GravityRealForce() const override { return force_; }
    bool NeedGravity() const override { return needGravity; }
    void ClearForceState() override;

    // If true, the object rotates until its `lookAxis` is aligned with gravity
    bool isRotate = true;
    float rotationSpeed = 1;
    Vec3 lookAxis{1, 0, 0};
    TurnAxis vectorType = TurnAxis::None;
    Quat GetLockQua(Quat rotation) const;
    void RotationNow(Quat rotation);
    void RotationNowPublic(Quat rotation) { RotationNow(GetLockQua(rotation)); }
    // Rotates the object towards `target`, about the point `centerOffset` in the object's own axes. It covers the part `rotationSpeed` *
    // `deltaTime` of the way, at most all of it.
    void RotationChange(Quat target, float deltaTime);
    // OffsetQua is how much the rotation that gravity determines has changed in the latest update, and empty without gravity. Angle returns
    // about how many degrees that rotation is away from an upright, unturned object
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
