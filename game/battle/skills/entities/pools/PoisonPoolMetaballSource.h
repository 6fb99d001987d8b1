#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"
#include "game/Framework/ticks/TimeScaleManager.h"

namespace tallivar {

class Collider;
class Visual;

// The shape of a pool on the ground. All enabled sources are drawn together as metaballs, so that neighbouring pools merge.
class PoisonPoolMetaballSource final : public Component, public ITimeScaleObj {
public:
    // One of the balls that make up the shape of a pool. Offset and radius are relative to the radius of the pool.
    struct ShapePoint {
        static void Describe(Fields<ShapePoint>& f);
        Vec2 normalizedOffset;
        float radiusScale = 1;
    };

    static void Describe(Fields<PoisonPoolMetaballSource>& f);

    // Where the pool's radius comes from: the collider, otherwise the visual, otherwise `baseRadius` and the object's scale
    Ref<Collider> sourceCollider;
    Ref<Visual> sourceRenderer;
    Vec3 centerOffset;
    float baseRadius = 2, radiusScale = 1, minRadius = 0.05f;
    Vec3 Centre() const;
    float Radius() const;

    // The shape of the pool, which is varied at random each time it appears
    std::vector<ShapePoint> shapePoints{
        {{-0.05f, 0.02f}, 0.76f}, {{0.65f, 0.11f}, 0.38f}, {{-0.58f, 0.31f}, 0.34f}, {{0.17f, -0.66f}, 0.36f}, {{-0.45f, -0.48f}, 0.28f}};
    float randomOffsetStrength = 0.14f, randomRadiusStrength = 0.1f;
    float sourceMergeDistance = 0.25f;  // if two pools are less than this many metres apart, only the larger one is drawn

    // The level of detail. With more pools than the first number, each one is drawn with only `mediumDetailPointCount` balls, and with more
    // than the second number with only one ball
    int highDetailSourceLimit = 12, mediumDetailSourceLimit = 32, mediumDetailPointCount = 2;

    // The pool keeps its full size for `activeDuration` seconds, and then shrinks for `fadeOutDuration` seconds
    float activeDuration = 3.55f, fadeOutDuration = 0.45f;
    float LifetimeScale() const;

    // Appends the metaballs of this pool as (x, z, radius, 0), until the list has the maximum number. The higher `sourceCount`, the number
    // of drawn pools, the fewer balls each pool gets.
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
