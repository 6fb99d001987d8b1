/*
 * Supplies the shape of one pool to the shared `PoolSurface`, which the source joins when enabled
 * and leaves when disabled. Each time it is enabled, its age restarts and `shapePoints` are varied
 * into `lobes_`. `OnFrame` counts the age from which `LifetimeScale` derives the shrinking, and
 * `AppendMetaballs` turns the lobes into balls.
 */
#include "game/battle/skills/entities/pools/PoisonPoolMetaballSource.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Visual.h"
#include "game/battle/skills/RunClock.h"
#include "game/battle/skills/entities/pools/PoolSurface.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Half of the wider horizontal side; the height is ignored. Bounds of 4 by 1 by 3 give 2.
float HalfWidth(const HasBounds& thing) {
    const Vec3 size = thing.WorldBounds().Size();
    return std::max(size.x, size.z) / 2;
}

}  // namespace

void PoisonPoolMetaballSource::ShapePoint::Describe(Fields<ShapePoint>& f) {
    f("normalizedOffset", &ShapePoint::normalizedOffset);
    f("radiusScale", &ShapePoint::radiusScale);
}

void PoisonPoolMetaballSource::Describe(Fields<PoisonPoolMetaballSource>& f) {
    using Source = PoisonPoolMetaballSource;
    f("sourceCollider", &Source::sourceCollider);
    f("sourceRenderer", &Source::sourceRenderer);
    f("centerOffset", &Source::centerOffset);
    f("baseRadius", &Source::baseRadius);
    f("radiusScale", &Source::radiusScale);
    f("minRadius", &Source::minRadius);
    f("shapePoints", &Source::shapePoints);
    f("randomOffsetStrength", &Source::randomOffsetStrength);
    f("randomRadiusStrength", &Source::randomRadiusStrength);
    f("sourceMergeDistance", &Source::sourceMergeDistance);
    f("highDetailSourceLimit", &Source::highDetailSourceLimit);
    f("mediumDetailSourceLimit", &Source::mediumDetailSourceLimit);
    f("mediumDetailPointCount", &Source::mediumDetailPointCount);
    f("activeDuration", &Source::activeDuration);
    f("fadeOutDuration", &Source::fadeOutDuration);
}
REGISTER(PoisonPoolMetaballSource);

void PoisonPoolMetaballSource::OnEnabled() {
    lifetimeElapsed_ = 0;
    VaryShape();
    TimeScaleInit();
    PoolSurface::instance()->Add(*this);
}

void PoisonPoolMetaballSource::OnDisabled() {
    TimeScaleRemove();
    if (PoolSurface* surface = PoolSurface::CurrentInstance()) surface->Remove(*this);
}

// A negative time scale counts as 0, so that it can't make the pool younger.
void PoisonPoolMetaballSource::OnFrame() { lifetimeElapsed_ += RunDeltaTime() * std::max(TimeScaleRate(), 0.f); }

float PoisonPoolMetaballSource::LifetimeScale() const {
    if (lifetimeElapsed_ < activeDuration) return 1;
    // The pool shrinks along a smooth curve. With the defaults the scale is 1 up to 3.55 seconds,
    // 0.5 at 3.775 and 0 from 4. Without a fade-out it drops to 0 at once.
    return fadeOutDuration <= 0 ? 0 : 1 - glm::smoothstep(0.f, fadeOutDuration, lifetimeElapsed_ - activeDuration);
}

Vec3 PoisonPoolMetaballSource::Centre() const {
    if (sourceCollider && sourceCollider->Enabled()) return sourceCollider->WorldBounds().Centre();
    if (sourceRenderer && sourceRenderer->Enabled()) return sourceRenderer->WorldBounds().Centre();
    return GetObject().ToWorld(centerOffset);
}

float PoisonPoolMetaballSource::Radius() const {
    const float least = std::max(minRadius, 0.001f);
    const Vec3 scale = glm::abs(GetObject().Scale());
    float radius = sourceCollider && sourceCollider->Enabled() ? HalfWidth(*sourceCollider) : 0;
    // A collider whose radius is still about 0, as at the start of growth, also falls back to the
    // visual. Only `baseRadius` is multiplied by the object's scale, because the bounds are
    // already in world units.
    if (radius <= least && sourceRenderer && sourceRenderer->Enabled()) radius = HalfWidth(*sourceRenderer);
    if (radius <= least) radius = baseRadius * std::max(scale.x, scale.z);
    return std::max(least, radius * radiusScale);
}

// Varies the lobes at random. Also finds the dominant lobe, which changes the outline most and is kept when only a few lobes can be drawn.
void PoisonPoolMetaballSource::VaryShape() {
    CosmeticRandom& dice = The<CosmeticRandom>();
    lobes_ = shapePoints;
    dominantLobe_ = 0;
    float bestScore = -1;
    for (int index = 0; index < std::ssize(lobes_); ++index) {
        ShapePoint& lobe = lobes_[index];
        // The square root spreads the offsets evenly over the disc; without it they would gather
        // near the centre.
        const float angle = dice.Value() * 2 * pi, distance = std::sqrt(dice.Value());
        lobe.normalizedOffset += Vec2(std::cos(angle), std::sin(angle)) * (distance * randomOffsetStrength);
        // With a strength of 0.1, a radius of 0.38 becomes 0.342 to 0.418. The lower limit keeps
        // it positive even with a strength above 1.
        lobe.radiusScale = std::max(lobe.radiusScale * (1 + dice.Range(-1.f, 1.f) * randomRadiusStrength), 0.01f);

        // Large lobes far from the centre score highest. Before the variation, the fourth default
        // lobe wins with 0.36 * 0.4645, about 0.167, just ahead of the second with 0.165.
        const float score = lobe.radiusScale * SquaredLength(lobe.normalizedOffset);
        if (index == 0 || score <= bestScore) continue;
        bestScore = score;
        dominantLobe_ = index;
    }
}

void PoisonPoolMetaballSource::AppendMetaballs(Vec3 centre, float radius, int sourceCount, std::vector<Vec4>& balls) const {
    const int lobeCount = static_cast<int>(lobes_.size());
    const int allowed = sourceCount <= highDetailSourceLimit     ? lobeCount
                        : sourceCount <= mediumDetailSourceLimit ? mediumDetailPointCount
                                                                 : 1;
    // With the five default lobes, up to 12 pools get 5 balls each, 13 to 32 pools get 2, and more
    // get 1. Even a pool without lobes has a budget of 1.
    const int budget = std::max(std::min(allowed, lobeCount), 1);
    const int end = std::min(static_cast<int>(balls.size()) + budget, PoolSurface::MaxMetaballCount);
    const auto append = [&](const ShapePoint& lobe) {
        const Vec3 place = centre + GetObject().Rotation() * Vec3(lobe.normalizedOffset.x, 0, lobe.normalizedOffset.y) * radius;
        if (std::ssize(balls) < end) balls.emplace_back(place.x, place.z, radius * lobe.radiusScale, 0);
    };

    // A reduced pool begins with a plain ball of its full radius, followed by the dominant lobe
    // and then the others, until `append` reaches `end` and ignores the rest. A budget of 1 counts
    // as reduced too, so a single lobe is replaced by the plain ball.
    const bool isReduced = budget == 1 || budget < lobeCount;
    if (isReduced) append({});
    if (isReduced && lobeCount > 0) append(lobes_[dominantLobe_]);
    for (int index = 0; index < lobeCount; ++index) {
        if (!isReduced || index != dominantLobe_) append(lobes_[index]);
    }
}

}  // namespace tallivar
