#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/core/scene/Component.h"
#include "game/common/geometry/Bezier.h"

namespace tallivar {

// Points along a curve, for ribbons and paths of wind. As a component it gives the `Line` beside it a curve through three objects.
class BezierGenerate : public Component {
public:
    // The curve is its start, its control points and its end: three, four or five in all.
    using Points = std::initializer_list<Vec3>;

    // The points are evenly spread from the start to the end; a single one is the start
    static Vec3 CreatePoint(Points curve, float t) { return BezierPoint(curve, t); }
    static void GeneratePosArr(std::span<Vec3> points, Points curve);
    static std::vector<Vec3> GeneratePosArr(int count, Points curve);

    int nodeCount = 4;
    Ref<SceneObject> beginTF, control01TF, endTF;

    // Until one of these is called, all its points lie at the origin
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
