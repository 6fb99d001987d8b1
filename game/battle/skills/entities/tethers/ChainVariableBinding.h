#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Line;
class SceneObject;

// A chain along this object's +x, with something at its end.
class ChainVariableBinding final : public Component {
public:
    static void Describe(Fields<ChainVariableBinding>& f);

    float extraLength = 0;
    Ref<SceneObject> umbrellaTrans;  // the head, a child
    Ref<Line> chain;                 // in this object's space

    // The head goes to that length plus `extraLength`.
    void SetLength(float length);
    // Points it at a place on the ground, with its head over that place.
    void ReachTo(Vec3 place);
};

}  // namespace tallivar
