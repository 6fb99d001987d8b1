#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Line;
class SceneObject;

// A chain along this object's +x axis, with another object at its end.
class ChainVariableBinding final : public Component {
public:
    static void Describe(Fields<ChainVariableBinding>& f);

    float extraLength = 0;
    Ref<SceneObject> umbrellaTrans;  // the object at the end, a child of this one
    Ref<Line> chain;                 // draws the chain, in the space of its own object

    // Sets the chain's length. The end object is placed at this length plus `extraLength`.
    void SetLength(float length);
    // Points the chain at a position on the ground and sets its length, so that the object at its end is vertically above that position, at
    // the height of this object.
    void ReachTo(Vec3 place);
};

}  // namespace tallivar
