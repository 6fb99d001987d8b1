/*
 * Works out the points of a circle in the object's own space and hands them to the `Line` beside
 * it, whose material also takes the fill amount.
 */
#include "game/spare/presentation/signs/RangeIndicator.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Line.h"

namespace tallivar {

void RangeIndicator::Describe(Fields<RangeIndicator>& f) {
    f("radius", &RangeIndicator::radius);
    f("segments", &RangeIndicator::segments);
}
REGISTER(RangeIndicator);

void RangeIndicator::DrawCircle() {
    Line& line = GetObject().Need<Line>();
    line.inWorld = false;
    line.closed = true;
    line.points.clear();
    // The closed line joins the last point to the first, so the loop stops one step short of a
    // full turn: 4 segments of radius 3 start at (3, 0, 0) and end at (0, 0, -3).
    for (int i = 0; i < segments; ++i) {
        const float turn = 2 * pi * i / segments;
        line.points.push_back(Vec3(std::cos(turn), 0, std::sin(turn)) * radius);
    }
}

void RangeIndicator::SetFill(float amount) { GetObject().Need<Line>().Material().Set("_FillAmount", amount); }

}  // namespace tallivar
