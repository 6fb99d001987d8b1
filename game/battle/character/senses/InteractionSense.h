#pragma once

#include "game/battle/character/senses/RayController.h"

namespace tallivar {

class BeInteractiveBase;

// Searches for interactive objects just in front of the character, while its state has the tag "idle".
class Detection3DToInteractive final : public RayDetectionRangeSensor {
public:
    static constexpr float outDis = 0.5f;

    static void Describe(Fields<Detection3DToInteractive>& f);

    bool needInteractive = true;
    bool autoFitter = true;  // sets `height`, `radius` and the search range by the size of the character's body
    float height = 1.5f, radius = 0.22f;

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;
};

// Selects the nearest object that the character can interact with, and calls its functions for entering, updating and leaving.
class RayHandle3DToInteractive final : public RayHandle3D {
public:
    BeInteractiveBase* CurrentBeInteractive() const { return current_.Get(); }
    Detection3DToInteractive* Detection() const { return detection_.Get(); }

    void Init() override;
    bool CheckRay() override;
    void TriggerDispose(GravityMotor* motor) override;
    void TriggerDisposeFalse(GravityMotor* motor) override;

private:
    BeInteractiveBase* FindCandidate();

    Ref<Detection3DToInteractive> detection_;
    Ref<BeInteractiveBase> current_;
};

}  // namespace tallivar
