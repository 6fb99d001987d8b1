#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/battle/character/senses/RayController.h"

namespace tallivar {

class GroundSmoothComponent;

// Casts a sphere down from just above the feet.
class Detection3DToGround final : public RayDetectionRaySensor {
public:
    static void Describe(Fields<Detection3DToGround>& f);

    bool updatePos = false;  // places the sensor anew before each cast
    bool autoFitter = true;  // takes its size from the character
    float radius = 1.2f, height = 2.4f;
    float outDis = 0.02f;  // tolerance of the grounded distance
    float farDis = 0.5f;   // how far beyond that the ground counts as near

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;

private:
    void PlaceSensor(const GravityMotor& motor);
};

// Whether a character stands on the ground, and on what kind.
class RayHandle3DToGround final : public RayHandle3D {
public:
    std::string defaultFxPairID;
    std::string defaultAudioMaterialID = "HardGround";
    bool defaultToGround = false;  // always grounded

    // Landing and take-off are raised before the flag changes; `onSetGround` at every write
    bool IsGround() const { return defaultToGround || isGround_; }
    void SetIsGround(bool isGround);
    Event<> onEnterGround, onEnterAir;
    Event<bool> onSetGround;

    // On the ground or a little above it
    bool IsFarGround() const { return isFarGround_; }
    void SetIsFarGround(bool isFarGround);
    Event<bool, bool> onFarGroundChange;  // old, new
    void SetGroundBool(bool isGround, bool isFarGround);

    // The surface, and the effect and sound that something makes on it; empty if there is none
    GroundSmoothComponent* GroundComponent() const;
    std::string_view GetFXID(std::string_view mainPairID) const;
    std::string_view GetAudioID(std::string_view audioMaterialID) const;
    void ClearGroundSmooth();

    Detection3DToGround* Detection() const { return detection_.Get(); }
    void Init() override;
    bool CheckRay() override;
    void TriggerDispose(GravityMotor* motor) override;
    void TriggerDisposeFalse(GravityMotor* motor) override;

private:
    void TellMotor() const;
    void TellAnimator(std::uint32_t value, bool flag) const;

    Ref<Detection3DToGround> detection_;
    std::optional<RayHit> groundHit_;
    Ref<GroundSmoothComponent> groundComponent_;
    bool isGround_ = false, isFarGround_ = false;
};

}  // namespace tallivar
