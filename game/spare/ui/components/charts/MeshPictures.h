// Pictures with a shape of their own, in their colour. A sprite is stretched over that shape.
#pragma once

#include <vector>

#include "engine/ui/drawing/Picture.h"

namespace tallivar {

// A radar chart. Each value is a corner's distance from the pivot in the object's own units, clockwise from the top.
class DimensionImage final : public Picture {
public:
    std::vector<float> dimensionList;

    Vec2 Corner(int index) const;

    void Paint(Painter& painter) override;
    static void Describe(Fields<DimensionImage>& f);
};

// A ribbon between two objects. Its middle follows their movements with a delay, so the ribbon bends.
class GraphicLine final : public Picture {
public:
    Ref<SceneObject> begin, middle, end;
    float lerpSpeed = 0.5f;  // in each frame in which an end moves, the ribbon's middle covers this fraction of the way to its new place
    float width = 5;
    int num = 50;

    // The ribbon's points in its local space
    const std::vector<Vec3>& PosArr() const { return posArr_; }
    void CreatePosArr();

    void OnLate() override { CreatePosArr(); }
    void Paint(Painter& painter) override;
    static void Describe(Fields<GraphicLine>& f);

private:
    std::vector<Vec3> posArr_;
    Vec3 lastBeginPos_, lastEndPos_;
};

}  // namespace tallivar
