// Scenery for rooms with round gravity. These objects are placed or rotated on a circle about the z axis.
#include <cmath>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/battle/character/motion/GravityMotor.h"
#include "game/battle/character/motion/gravity/CustomGravityRigidbody.h"
#include "game/common/RandomValues.h"

namespace tallivar {
namespace {

class RoundTransMover : public Component {
public:
    static void Describe(Fields<RoundTransMover>& f) {
        f("centerPoint", &RoundTransMover::centerPoint);
        f("angle", &RoundTransMover::angle);
        f("radius", &RoundTransMover::radius);
        f("selfRotate", &RoundTransMover::selfRotate);
        f.Operation("SetTrans", &RoundTransMover::SetTrans);
    }

    Ref<SceneObject> centerPoint;
    // Both are serialized, and a radius of 0 or less keeps SetTrans from moving the object.
    float angle = 0, radius = 0;  // the angle starts at the centre's up axis
    bool selfRotate = false;

    // RoundTransMover doesn't call this in a step of its own. RoundTransMoverTween calls it after
    // each change of the angle.
    void SetTrans() {
        if (!centerPoint || radius <= 0) return;
        const Quat turn = AngleAxis(angle, {0, 0, 1});
        // Turns the centre's up axis by the angle and follows it for the length of the radius.
        // With an up axis of (0, 1), an angle of 90 and a radius of 5, the object is at (-5, 0)
        // from the centre. The z part of the axis is dropped, so the object gets the centre's z.
        GetObject().SetPosition(centerPoint->Position() + turn * Vec3(Vec2(centerPoint->Up()), 0) * radius);
        if (selfRotate) GetObject().SetRotation(centerPoint->Rotation() * turn);
    }
};
REGISTER(RoundTransMover);

// Moves back and forth between two angles.
class RoundTransMoverTween final : public RoundTransMover {
public:
    static void Describe(Fields<RoundTransMoverTween>& f) {
        f.Base<RoundTransMover>();
        f("speed", &RoundTransMoverTween::speed);
        f("pointAngle1", &RoundTransMoverTween::pointAngle1);
        f("pointAngle2", &RoundTransMoverTween::pointAngle2);
    }

    float speed = 2;  // degrees per second
    float pointAngle1 = 0, pointAngle2 = 0;

    void OnStep() override {
        constexpr float nearEnough = 0.2f;
        // The flag starts as false, so the first move goes from the initial angle to pointAngle1.
        const float target = isReturning_ ? pointAngle2 : pointAngle1;
        angle = MoveTowards(angle, target, speed * Time::step);
        SetTrans();
        // Turns round just before the target. At 0.04 degrees per step towards 90, the direction
        // changes at about 89.8, so the end angle itself may not be reached.
        if (std::abs(angle - target) < nearEnough) isReturning_ = !isReturning_;
    }

private:
    bool isReturning_ = false;
};
REGISTER(RoundTransMoverTween);

// Rotates the object by its angle around the centre.
class RoundAngleFollower final : public Component {
public:
    static void Describe(Fields<RoundAngleFollower>& f) {
        f("centerPoint", &RoundAngleFollower::centerPoint);
        f("offset", &RoundAngleFollower::offset);
    }

    Ref<SceneObject> centerPoint;
    float offset = 0;

    void OnStep() override {
        if (!centerPoint) return;
        // Removes z from both vectors, so that a different depth of object and centre doesn't
        // change the angle.
        const Vec3 plane(1, 1, 0);
        const float angle = AngleBetween((GetObject().Position() - centerPoint->Position()) * plane, centerPoint->Up() * plane);
        // The rotation builds on that of the centre. An object straight along the centre's up axis
        // has an angle of 0 and is turned by the offset alone.
        GetObject().SetRotation(centerPoint->Rotation() * AngleAxis(angle + offset, {0, 0, 1}));
    }
};
REGISTER(RoundAngleFollower);

// Gives each floating stone random values for the enabled settings when it is created.
class StoneRandomForm final : public Component {
public:
    struct ValueRange {
        static void Describe(Fields<ValueRange>& f) {
            f("enable", &ValueRange::enable);
            f("min", &ValueRange::min);
            f("max", &ValueRange::max);
        }
        // While this is false, the setting keeps the value it already has, and the limits are not
        // read.
        bool enable = false;
        float min = 0, max = 0;
    };

    static void Describe(Fields<StoneRandomForm>& f) {
        f("motor", &StoneRandomForm::motor);
        f("rotationSpeed", &StoneRandomForm::rotationSpeed);
        f("gravityRate", &StoneRandomForm::gravityRate);
        f("maxSpeed", &StoneRandomForm::maxSpeed);
    }

    Ref<GravityMotor> motor;
    ValueRange rotationSpeed, gravityRate, maxSpeed;

    void OnCreated() override {
        if (!motor) return;
        // This comes before the search for the gravity body, so the speed is also set on a motor
        // without one.
        if (maxSpeed.enable) motor->baseMaxMoveSpeed = GetValue(maxSpeed);
        CustomGravityRigidbody* gravity = motor->Get<CustomGravityRigidbody>();
        if (!gravity) return;
        if (rotationSpeed.enable) gravity->rotationSpeed = GetValue(rotationSpeed);
        if (!gravityRate.enable) return;
        // The flag and the rate are changed together, and only if the range is enabled.
        gravity->hasGravityRate = true;
        gravity->gravityRate = GetValue(gravityRate);
    }

private:
    static float GetValue(const ValueRange& range) { return Range(range.min, range.max); }
};
REGISTER(StoneRandomForm);

}  // namespace

}  // namespace tallivar
