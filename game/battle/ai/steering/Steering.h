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
    float speed = 0;  // 0 means the vehicle's maxSpeed
    float weight = 1;
    bool useWorldPos = true;  // if false, offsets are in the parent's coordinates

    Ref<Vechile> vehicle;
    Vec3 expectForce;  // the last wanted velocity

    virtual Vec3 GetForce(LockedAxis locked) = 0;

    void OnStarted() override;

protected:
    // The vector from a point to this object, and its length without the locked axis.
    struct Offset {
        Vec3 vector;
        float distance = 0;

        Vec3 Away() const { return Normalised(vector); }
        Vec3 Toward() const { return -Away(); }
    };
    Offset DisAndDirGet(Vec3 point, LockedAxis locked) const;
    Offset DisAndDirGet(const Ref<SceneObject>& object, LockedAxis locked) const;

    Vec3 SteerTo(Vec3 velocity);
    // Returns the target's position at the time when both would meet, if the target moves at the speed of `mover`.
    Vec3 PredictTarget(const Vechile& mover, float distance) const;
};

}  // namespace tallivar
