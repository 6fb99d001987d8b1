#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Collider;
class Visual;

// The footprint of one pool on the ground. All enabled sources are drawn together, as one surface that melts them into each other.
class PoisonPoolMetaballSource final : public Component, public ITimeScaleObj {
public:
    // One lobe of the footprint, in parts of its radius.
    struct ShapePoint {
        static void Describe(Fields<ShapePoint>& f);
        Vec2 normalizedOffset;
        float radiusScale = 1;
    };

    static void Describe(Fields<PoisonPoolMetaballSource>& f);

    // Its size: that of the collider, else of the visual, else `baseRadius` at the object's scale
    Ref<Collider> sourceCollider;
    Ref<Visual> sourceRenderer;
    Vec3 centerOffset;
    float baseRadius = 2, radiusScale = 1, minRadius = 0.05f;
    Vec3 Centre() const;
    float Radius() const;

    // Its shape, which varies a little with each life
    std::vector<ShapePoint> shapePoints{
        {{-0.05f, 0.02f}, 0.76f}, {{0.65f, 0.11f}, 0.38f}, {{-0.58f, 0.31f}, 0.34f}, {{0.17f, -0.66f}, 0.36f}, {{-0.45f, -0.48f}, 0.28f}};
    float randomOffsetStrength = 0.14f, randomRadiusStrength = 0.1f;
    float sourceMergeDistance = 0.25f;  // of two that are this near only the larger is drawn

    // With more sources than these, each has only `mediumDetailPointCount` balls, and then only one
    int highDetailSourceLimit = 12, mediumDetailSourceLimit = 32, mediumDetailPointCount = 2;

    // It has its full size for the first, and shrinks away in the second
    float activeDuration = 3.55f, fadeOutDuration = 0.45f;
    float LifetimeScale() const;

    // Adds its balls as (x, z, radius, 0), while there is room.
    void AppendMetaballs(Vec3 centre, float radius, int sourceCount, std::vector<Vec4>& balls) const;

    TimeScaleTag Tag() const override { return TimeScaleTag::GameObj; }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void VaryShape();

    std::vector<ShapePoint> lobes_;
    int dominantLobe_ = 0;
    float lifetimeElapsed_ = 0;
};

}  // namespace tallivar
