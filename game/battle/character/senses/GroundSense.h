#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/battle/character/senses/RayController.h"

namespace tallivar {

class GroundSmoothComponent;

// Casts a sphere downwards from just above the character's feet.
class Detection3DToGround final : public RayDetectionRaySensor {
public:
    static void Describe(Fields<Detection3DToGround>& f);

    bool updatePos = false;  // puts the sensor above the feet before each cast; otherwise it keeps its place on the character
    bool autoFitter = true;  // sets `radius` and `height` to the character's size
    float radius = 1.2f, height = 2.4f;
    float outDis = 0.02f;  // up to this height in metres the character counts as standing on the ground
    float farDis = 0.5f;   // up to this height in metres the character counts as near the ground

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;

private:
    void PlaceSensor(const GravityMotor& motor);
};

// Detects whether a character is on the ground, and on which surface.
class RayHandle3DToGround final : public RayHandle3D {
public:
    std::string defaultFxPairID;
    std::string defaultAudioMaterialID = "HardGround";
    bool defaultToGround = false;  // if true, the character is always on the ground

    // Whether the character is on the ground. The events for landing and take-off are raised before this value changes. `onSetGround` is
    // raised at each call of SetIsGround
    bool IsGround() const { return defaultToGround || isGround_; }
    void SetIsGround(bool isGround);
    Event<> onEnterGround, onEnterAir;
    Event<bool> onSetGround;

    // Despite the name, true means that the character is near the ground: on it, or at most `Detection3DToGround::farDis` above it
    bool IsFarGround() const { return isFarGround_; }
    void SetIsFarGround(bool isFarGround);
    Event<bool, bool> onFarGroundChange;  // arguments: whether the character was near the ground before, and whether it is now
    void SetGroundBool(bool isGround, bool isFarGround);

    // The surface below the character, and the effect and sound for it, which are empty if there is none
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
