/*
 * Gathers the registered pools into one set of metaballs and draws them as one quad. OnLate
 * removes empty references, advances the shader's clock, and then selects the pools, lets them
 * append their balls and measures the result, in that order because each step reads what the one
 * before has left. WriteTo uses only those stored balls and bounds.
 */
#include "game/battle/skills/entities/pools/PoolSurface.h"

#include "engine/render/DrawList.h"
#include "engine/render/Vertex.h"
#include "engine/render/Viewpoint.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Shader.h"
#include "game/battle/skills/RunClock.h"
#include "game/battle/skills/entities/pools/PoisonPoolMetaballSource.h"
#include "game/common/Lists.h"
#include "game/common/geometry/Ground.h"

namespace tallivar {

void PoolSurface::Init() {
    SetSharedMaterial(Material::Plain("pools"));
    layer = DrawLayer::Ground;
    SetOrder(10);
    colour = Colour::Hex(0xff5a24);
}

void PoolSurface::Add(PoisonPoolMetaballSource& source) {
    AddCE(sources_, source);
    // OnLate disables the surface when no pool is left, so an addition has to enable it again.
    SetEnabled(true);
}

void PoolSurface::Remove(const PoisonPoolMetaballSource& source) { std::erase(sources_, &source); }

void PoolSurface::OnLate() {
    // The loop below and Select use the sources without a null check, so empty references have to
    // go first.
    std::erase_if(sources_, [](const auto& source) { return !source; });
    float fastest = 0;
    for (const auto& source : sources_) fastest = std::max(fastest, source->TimeScaleRate());
    // The fastest pool sets the pace: with rates of 0.5 and 1, the clock advances by the full run
    // time. Without sources it stands still.
    shaderTime_ += RunDeltaTime() * fastest;

    Select();
    balls_.clear();
    for (const Selected& pool : selected_)
        pool.source->AppendMetaballs(pool.centre, pool.radius, static_cast<int>(selected_.size()), balls_);
    Measure();

    Shader::SetShared("_PoisonPoolMetaballs", balls_);
    Shader::SetShared("_PoisonPoolMetaballCount", static_cast<float>(balls_.size()));
    Shader::SetShared("_PoisonPoolMetaballTime", shaderTime_);
    // This comes last so that the final update before disabling still passes a count of 0 to the
    // shader.
    if (sources_.empty()) SetEnabled(false);
}

// Selects the pools to draw, beginning with the newest, so that the oldest are left out if there are too many.
void PoolSurface::Select() {
    selected_.clear();
    for (const auto& source : sources_ | std::views::reverse) {
        const Selected pool{source.Get(), source->Centre(), source->Radius() * source->LifetimeScale()};
        if (pool.radius <= 0) continue;
        const auto near = std::ranges::find_if(selected_, [&](const Selected& other) {
            // Height is ignored, and the larger merge distance of the two counts. With distances
            // of 0.5 and 2, pools that are 1.5 apart merge.
            return glm::length(RemoveY(other.centre - pool.centre)) <=
                   std::max(other.source->sourceMergeDistance, source->sourceMergeDistance);
        });
        // Of pools that merge, the larger one takes the place in the list, so the number selected
        // doesn't grow. If the radii are equal, the one already selected stays.
        if (near == selected_.end()) {
            if (std::ssize(selected_) == MaxMetaballCount) return;
            selected_.push_back(pool);
        } else if (pool.radius > near->radius) {
            *near = pool;
        }
    }
}

void PoolSurface::Measure() {
    bounds_ = {};
    if (balls_.empty()) return;
    // Starting with the first ball keeps the world's origin out of the bounds. A ball's y is a z
    // coordinate in the world.
    bounds_.min = bounds_.max = {balls_[0].x, 0, balls_[0].y};
    float largest = 0;
    for (const Vec4& ball : balls_) {
        bounds_.Include({ball.x, 0, ball.y});
        largest = std::max(largest, ball.z);
    }
    // Extra margin in metres. If all balls are in the same place, the surface is slightly larger than the largest ball.
    constexpr float mostBeyond = 0.5f;
    // With a largest radius of 2, the bounds grow by 2.5 on each side in x and z, and stay flat.
    const Vec3 margin = Vec3(1, 0, 1) * (largest + mostBeyond);
    bounds_ = {bounds_.min - margin, bounds_.max + margin};
}

void PoolSurface::WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint) const {
    if (balls_.empty()) return;
    const Vec3 middle = bounds_.Centre(), half = bounds_.Size() / 2.f;
    DrawRow row = Begin(list, tint);
    row.origin = view.Point(middle);
    row.right = view.Direction({1, 0, 0});
    row.up = view.Direction({0, 0, 1});
    row.values = {middle.x, middle.z, 0, 0};
    list.UseRow(row);
    list.Add(PlainQuad({-Vec2(half.x, half.z), Vec2(half.x, half.z)}));
}

}  // namespace tallivar
