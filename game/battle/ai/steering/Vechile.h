#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/scene/Component.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

// Vehicles: objects that move by themselves, without a motor. A vehicle adds up the forces of all `Steering` components on its object.
class Steering;

// The world axis that a vehicle ignores for its forces and for distances.
enum class LockedAxis { None, LockX, LockY, LockZ };
ENUM_NAMES(LockedAxis, None, LockX, LockY, LockZ);

Vec3 WithoutAxis(Vec3 vector, LockedAxis axis);

class Vechile : public Component {
public:
    static void Describe(Fields<Vechile>& f);

    Vec3 currentForce;  // the vehicle's current velocity
    Vec3 finalForce;    // change of the vehicle's velocity in this frame
    float maxSpeed = 10, rotationSpeed = 3, mass = 1, maxForce = 100;
    float computeInterval = 0.2f;  // unused
    LockedAxis vectorType = LockedAxis::None;

    std::vector<Ref<Steering>> steerings;
    template <std::derived_from<Steering> Behaviour>
    Behaviour& AddSteering() {
        Behaviour& added = GetObject().template Add<Behaviour>();
        steerings.emplace_back(added);
        return added;
    }

    // Adds up the forces of the steering behaviours. If they are 0, the vehicle stops at once.
    void ComputeFinalForce();
    void VectorSet() { finalForce = WithoutAxis(finalForce, vectorType); }

    void OnStarted() override;
    void OnFrame() override { ComputeFinalForce(); }
};

// A vehicle that moves its object and turns the forward axis towards the movement.
class LocomotionController : public Vechile {
public:
    void OnFrame() override;

protected:
    virtual Quat RotationAlong(Vec3 velocity) const { return LookRotation(velocity); }
};

// A vehicle for a drawing or another object whose front isn't the forward axis. It moves the object and turns the object's `lookAxis`
// towards the movement.
class PanelmotionController final : public LocomotionController {
public:
    static void Describe(Fields<PanelmotionController>& f);

    Vec3 lookAxis{1, 0, 0};
    Vec3 LookVector() const;

    void OnCreated() override;

private:
    Quat RotationAlong(Vec3 velocity) const override;

    Quat lookToUp_, lookToForward_;
};

}  // namespace tallivar
