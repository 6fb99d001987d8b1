#pragma once

#include <vector>

#include "engine/render/effects/Band.h"

namespace tallivar {

// A band through points that its owner writes, each frame if it likes: a rope, a beam, the outline of a range.
class Line : public Band {
public:
    static void Describe(Fields<Line>& f);

    std::vector<Vec3> points;
    bool inWorld = true;  // else the points are in its object's space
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
