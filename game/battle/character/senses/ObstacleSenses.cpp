/*
 * Aims casts at walls and ceilings from the character's current movement. The barrier sensor is
 * sized and placed once in Init and only turned before each cast, while the ceiling detection also
 * works out the sideways movement of the next step. The handles turn the sensor hits into a result
 * for each update.
 */
#include "game/battle/character/senses/ObstacleSenses.h"

#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/motion/GravityMotor.h"

namespace tallivar {

void Detection3DToBarrier::Describe(Fields<Detection3DToBarrier>& f) {
    f("openBarrier", &Detection3DToBarrier::openBarrier);
    f("autoFitter", &Detection3DToBarrier::autoFitter);
    f("height", &Detection3DToBarrier::height);
    f("radius", &Detection3DToBarrier::radius);
    f("outDis", &Detection3DToBarrier::outDis);
}
REGISTER(Detection3DToBarrier);
REGISTER(Detection3DToCeiling);
REGISTER(Detection3DToBox);
REGISTER(Detection3DToSphere);

void Detection3DToBarrier::Init() {
    const CharacterTotalController* total = Character();
    RaySensor* sensor = GetSensor();
    if (!autoFitter || !total || !sensor) return;
    radius = total->Radius() - bodyMargin;
    height = total->Height();

    // Tall bodies cast a capsule, others a sphere. The cast starts inside the body, so its length includes the way out.
    const bool isTall = height >= 3 * radius;
    // For a height of 1.5 and a radius of 0.22, the straight part is 0.84 long and its centre is
    // 0.86 above the feet. With the round ends the capsule spans 0.22 to 1.5, so obstacles lower
    // than the radius aren't hit.
    sensor->radius = isTall ? radius : height / 4;
    sensor->height = isTall ? height - 3 * radius : 0;
    sensor->length = (isTall ? bodyMargin : radius) + outDis;
    if (total->Motor()) PlaceAbove(*total->Motor(), isTall ? (height + radius) / 2 : 3 * sensor->radius);
}

bool Detection3DToBarrier::CheckToRay(GravityMotor* motor) {
    if (!openBarrier || !motor) return false;
    const Vec3 level = motor->CurrentDir() * Vec3(1, 0, 1);
    // Purely vertical movement leaves no direction to look in, so there is no cast.
    if (Equal(level, {})) return false;
    GetObject().SetRotation(LookRotation(motor->TransToWorldDir(level), motor->MotorUp()));
    return true;
}

void RayHandle3DToBarrier::Init() { detection_ = controller->GetRayDetection<Detection3DToBarrier>(); }

bool RayHandle3DToBarrier::CheckRay() { return detection_ && detection_->Enable() && detection_->openBarrier && detection_->SensorHit(); }

bool Detection3DToCeiling::CheckToRay(GravityMotor* motor) {
    if (!motor) return false;
    const Vec3 velocity = motor->LocalVelocity();
    xOffset.reset();
    if (velocity.x != 0) {
        rightOrLeft = velocity.x > 0;
        // The margin has the sign of the velocity: -3 m/s with a step of 0.02 s gives -0.06 - 0.02
        // = -0.08. The offset is also set while the character falls, when no cast follows.
        xOffset = motor->MotorRight() * (velocity.x * Time::step + std::copysign(RayController::skinWidth, velocity.x));
    }
    return velocity.y > 0;
}

bool RayHandle3DToCeiling::CheckRay() {
    // Looked up here instead of in Init, and tried again in each update until a detection is
    // found.
    if (!detection_) detection_ = controller->GetRayDetection<Detection3DToCeiling>();
    return detection_ && detection_->Enable() && detection_->SensorHit();
}

}  // namespace tallivar
