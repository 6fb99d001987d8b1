#pragma once

#include <vector>

#include "engine/render/effects/Band.h"

namespace tallivar {

// A band along points that other code sets, in each frame if necessary: a rope, a beam, the outline of a range.
class Line : public Band {
public:
    static void Describe(Fields<Line>& f);

    std::vector<Vec3> points;
    bool inWorld = true;  // otherwise the points are in the object's space
    bool closed = false;
    float width = 0.1f;
    Colour startColour, endColour;

    Bounds WorldBounds() const override;

protected:
    void AddJoints(std::vector<Joint>& joints) const override;

private:
    Vec3 InWorld(Vec3 point) const;
};

}  // namespace tallivar
