#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/battle/ai/steering/Vechile.h"

namespace tallivar {

class SceneObject;

// One wish of the vehicle beside it: to seek, to flee, to wander. Its force is mostly the wished velocity less the present one, weighted.
class Steering : public Component {
public:
    static void Describe(Fields<Steering>& f);

    Ref<SceneObject> target;
    float speed = 0;  // 0 takes the vehicle's most
    float weight = 1;
    bool useWorldPos = true;  // off, offsets are measured in the parent's space

    Ref<Vechile> vehicle;
    Vec3 expectForce;  // the velocity that it last wished for

    virtual Vec3 GetForce(LockedAxis locked) = 0;

    void OnStarted() override;

protected:
    // From a place to this object. The distance leaves out the locked axis.
    struct Offset {
        Vec3 vector;
        float distance = 0;

        Vec3 Away() const { return Normalised(vector); }
        Vec3 Toward() const { return -Away(); }
    };
    Offset DisAndDirGet(Vec3 point, LockedAxis locked) const;
    Offset DisAndDirGet(const Ref<SceneObject>& object, LockedAxis locked) const;

    Vec3 SteerTo(Vec3 velocity);
    // Where the target will be when they meet, if it goes on as that vehicle would.
    Vec3 PredictTarget(const Vechile& mover, float distance) const;
};

}  // namespace tallivar
