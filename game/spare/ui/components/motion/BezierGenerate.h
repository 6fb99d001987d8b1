#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/common/geometry/Bezier.h"

namespace tallivar {

// Calculates points along a Bézier curve. As a component it sets the points of the `Line` on the same object to a curve through three
// objects' positions.
class BezierGenerate : public Component {
public:
    // A curve consists of its start, its control points and its end: three, four or five points in total.
    using Points = std::initializer_list<Vec3>;

    // Points from the start to the end, at equal steps of the curve's parameter. A single point is the start
    static Vec3 CreatePoint(Points curve, float t) { return BezierPoint(curve, t); }
    static void GeneratePosArr(std::span<Vec3> points, Points curve);
    static std::vector<Vec3> GeneratePosArr(int count, Points curve);

    int nodeCount = 4;
    Ref<SceneObject> beginTF, control01TF, endTF;

    // Calculate the points. Until one of these is called, all are at the origin
    void GenerateCurve();
    void GenerateToCreatePosArr(Vec3 begin, Vec3 control, Vec3 end);
    const std::vector<Vec3>& NodePositions() const { return nodePositions_; }

    void OnStarted() override;
    static void Describe(Fields<BezierGenerate>& f);

private:
    void DrawCurve();

    std::vector<Vec3> nodePositions_;
};

}  // namespace tallivar
