/*
 * Holds what the steering behaviours share: finding the vehicle, measuring offsets, turning a
 * wanted velocity into a force and predicting where a target will be. `OnStarted` has to run
 * first, because the last two read `vehicle`.
 */
#include "game/battle/ai/steering/Steering.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void Steering::Describe(Fields<Steering>& f) {
    f("useWorldPos", &Steering::useWorldPos);
    f("target", &Steering::target);
    f("speed", &Steering::speed);
    f("weight", &Steering::weight);
}

void Steering::OnStarted() {
    vehicle = Get<Vechile>();
    if (vehicle && speed == 0) speed = vehicle->maxSpeed;
}

Steering::Offset Steering::DisAndDirGet(Vec3 point, LockedAxis locked) const {
    const SceneObject& own = GetObject();
    const Vec3 offset = useWorldPos || !own.Parent() ? own.Position() - point : own.LocalPosition() - own.Parent()->ToLocal(point);
    return {offset, glm::length(WithoutAxis(offset, locked))};
}

Steering::Offset Steering::DisAndDirGet(const Ref<SceneObject>& object, LockedAxis locked) const {
    // Without an object the distance is 0, which callers see as having arrived.
    return object ? DisAndDirGet(object->Position(), locked) : Offset();
}

Vec3 Steering::SteerTo(Vec3 velocity) {
    expectForce = velocity;
    // Wanted 5 and current 3 along an axis give 2, times `weight`.
    return (velocity - vehicle->currentForce) * weight;
}

Vec3 Steering::PredictTarget(const Vechile& mover, float distance) const {
    const auto* panel = dynamic_cast<const PanelmotionController*>(&mover);
    const float closingSpeed = vehicle->maxSpeed + mover.maxSpeed;
    // At distance 10 with both maximum speeds 5, this gives 1 second, so the point lies 5 ahead of
    // the target.
    const float seconds = closingSpeed > 0 ? distance / closingSpeed : 0;
    return target->Position() + seconds * mover.maxSpeed * (panel ? panel->LookVector() : target->Forward());
}

}  // namespace tallivar
