/*
 * Evaluates a curve at evenly spaced parameters and gives the points to the `Line` on the same
 * object, if there is one. Starting the component and generating a curve both end in `DrawCurve`,
 * so the line follows `nodePositions_`.
 */
#include "game/spare/ui/components/motion/BezierGenerate.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/effects/Line.h"

namespace tallivar {

void BezierGenerate::Describe(Fields<BezierGenerate>& f) {
    f("nodeCount", &BezierGenerate::nodeCount);
    f("beginTF", &BezierGenerate::beginTF);
    f("control01TF", &BezierGenerate::control01TF);
    f("endTF", &BezierGenerate::endTF);
    f.Operation("GenerateCurve", &BezierGenerate::GenerateCurve);
}
REGISTER(BezierGenerate);

void BezierGenerate::GeneratePosArr(std::span<Vec3> points, Points curve) {
    // Four points have three steps, which gives the parameters 0, 1/3, 2/3 and 1. The minimum of 1
    // avoids dividing zero by zero for a single point.
    const float steps = std::max(static_cast<float>(points.size()) - 1, 1.f);
    for (size_t i = 0; i < points.size(); ++i) points[i] = CreatePoint(curve, static_cast<float>(i) / steps);
}

std::vector<Vec3> BezierGenerate::GeneratePosArr(int count, Points curve) {
    std::vector<Vec3> points(std::max(count, 0));
    GeneratePosArr(points, curve);
    return points;
}

void BezierGenerate::OnStarted() {
    nodePositions_.resize(std::max(nodeCount, 0), Vec3(0));
    DrawCurve();
}

void BezierGenerate::GenerateCurve() {
    if (beginTF && control01TF && endTF) GenerateToCreatePosArr(beginTF->Position(), control01TF->Position(), endTF->Position());
}

void BezierGenerate::GenerateToCreatePosArr(Vec3 begin, Vec3 control, Vec3 end) {
    // Reads `nodeCount` again, so a changed count takes effect with the next curve.
    nodePositions_.resize(std::max(nodeCount, 0));
    GeneratePosArr(nodePositions_, {begin, control, end});
    DrawCurve();
}

void BezierGenerate::DrawCurve() {
    if (Line* line = Get<Line>()) line->points = nodePositions_;
}

}  // namespace tallivar
