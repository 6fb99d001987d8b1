// Senses for walls and ceilings, and simple casts with a fixed shape.
#pragma once

#include <optional>

#include "game/battle/character/senses/RayController.h"

namespace tallivar {

// Casts a short capsule in the character's direction of movement.
class Detection3DToBarrier final : public RayDetectionRaySensor {
public:
    static void Describe(Fields<Detection3DToBarrier>& f);

    bool openBarrier = true;
    bool autoFitter = true;  // the capsule takes its size from the character
    float height = 1.5f, radius = 0.22f;
    float outDis = 0.02f;  // a wall blocks the character if it is closer than this, in metres

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;
};

class RayHandle3DToBarrier final : public RayHandle3D {
public:
    // Whether there is a wall in front of the character. Always false for a character without a direction of movement.
    bool IsBarrier() const { return isBarrier_; }
    void SetIsBarrier(bool isBarrier) { isBarrier_ = isBarrier; }
    Detection3DToBarrier* Detection() const { return detection_.Get(); }

    void Init() override;
    bool CheckRay() override;
    void TriggerDispose(GravityMotor*) override { isBarrier_ = true; }
    void TriggerDisposeFalse(GravityMotor*) override { isBarrier_ = false; }

private:
    Ref<Detection3DToBarrier> detection_;
    bool isBarrier_ = false;
};

// Searches for a ceiling while the character rises.
class Detection3DToCeiling final : public RayDetectionRaySensor {
public:
    std::optional<Vec3> xOffset;  // sideways movement of the character in the next step, with a margin
    bool rightOrLeft = false;     // whether the character last moved to the right

    bool CheckToRay(GravityMotor* motor) override;
};

class RayHandle3DToCeiling final : public RayHandle3D {
public:
    bool CheckRay() override;

private:
    Ref<Detection3DToCeiling> detection_;
};

// Casts the shape of its sensor in each update. The code that uses this detection reads the result from the sensor.
class Detection3DToBox final : public RayDetectionRaySensor {
public:
    bool CheckToRay(GravityMotor*) override { return true; }
};

class Detection3DToSphere final : public RayDetectionRaySensor {
public:
    bool CheckToRay(GravityMotor*) override { return true; }
};

}  // namespace tallivar
