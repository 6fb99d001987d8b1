// Detections whose sensor swings around the character at a fixed distance, towards where it is heading or where a skill aims it.
#pragma once

#include "game/battle/character/senses/RayDetection3D.h"

namespace tallivar {

template <class Base>
class SteerableDetection : public Base {
public:
    static void Describe(Fields<SteerableDetection>& f);

    bool autoFlip = false;                  // follows the character's heading in each pass
    bool ignoreX = false, ignoreZ = false;  // but no heading that has a part along this axis
    bool autoCheck = false;                 // casts in each pass
    Ref<SceneObject> changeTransform;       // what is swung; this object unless it is set

    SceneObject& ChangeTransform() const { return changeTransform ? *changeTransform : this->GetObject(); }
    void RotateRay(Vec3 direction);

    using RayDetection3D::Init;
    void Init() override;
    bool CheckToRay(GravityMotor* motor) override;

private:
    float offsetMagnitude_ = 0;
};

class DetectionRange3DToCustom final : public SteerableDetection<RayDetectionRangeSensor> {};
class DetectionRay3DToCustom final : public SteerableDetection<RayDetectionRaySensor> {};

}  // namespace tallivar
