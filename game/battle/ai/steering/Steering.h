#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/battle/ai/steering/Vechile.h"

namespace tallivar {

class SceneObject;

// A steering behaviour of the vehicle on the same object, such as seeking, fleeing or wandering. Its force is usually the wanted velocity
// minus the current one, times `weight`.
class Steering : public Component {
public:
    static void Describe(Fields<Steering>& f);

    Ref<SceneObject> target;
    float speed = 0;  // wanted speed; if 0, the vehicle's `maxSpeed` is used
    float weight = 1;
    bool useWorldPos = true;  // whether distances are calculated in world coordinates; if false, in those of the parent

    Ref<Vechile> vehicle;
    Vec3 expectForce;  // velocity that this behaviour wanted last

    virtual Vec3 GetForce(LockedAxis locked) = 0;

    void OnStarted() override;

protected:
    // The vector from a point to this component's object. `distance` is its length without the vehicle's locked axis.
    struct Offset {
        Vec3 vector;
        float distance = 0;

        Vec3 Away() const { return Normalised(vector); }
        Vec3 Toward() const { return -Away(); }
    };
    Offset DisAndDirGet(Vec3 point, LockedAxis locked) const;
    Offset DisAndDirGet(const Ref<SceneObject>& object, LockedAxis locked) const;

    Vec3 SteerTo(Vec3 velocity);
    // Returns where this vehicle and the target would meet, if the target moves straight ahead at the maximum speed of `mover`: the
    // target's own vehicle or, as an estimate, this one. `distance` is how far apart the two are now.
    Vec3 PredictTarget(const Vechile& mover, float distance) const;
};

}  // namespace tallivar
