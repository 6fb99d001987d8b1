// Detections with a sensor that rotates around the character at a fixed distance. It points in the direction of movement, or where a skill
// aims it.
#pragma once

#include "game/battle/character/senses/RayDetection3D.h"

namespace tallivar {

template <class Base>
class SteerableDetection : public Base {
public:
    static void Describe(Fields<SteerableDetection>& f);

    bool autoFlip = false;                  // the sensor points in the direction in which the character moves
    bool ignoreX = false, ignoreZ = false;  // while the character moves along this world axis, even partly, the sensor doesn't turn at all
    bool autoCheck = false;                 // the sensor casts in each update
    Ref<SceneObject> changeTransform;       // object that is rotated with the sensor; by default this one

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
