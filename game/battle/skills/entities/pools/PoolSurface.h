#pragma once

#include <span>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"
#include "engine/render/Visual.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class DrawList;
class PoisonPoolMetaballSource;
struct Viewpoint;

// Draws all pools of liquid on the ground as a single flat quad, and passes their shapes to its shader as metaballs. It is created by the
// first pool.
class PoolSurface final : public SceneSingleton<PoolSurface, Visual> {
public:
    // The update order. At 10,000, the surface is updated after everything that moves or grows a pool.
    static constexpr int order = 10'000;
    static constexpr int MaxMetaballCount = 64;

    void Init() override;
    void Add(PoisonPoolMetaballSource& source);
    void Remove(const PoisonPoolMetaballSource& source);
    // The metaballs (x, z, radius, 0) that make up the pools, as of the last late update.
    std::span<const Vec4> Metaballs() const { return balls_; }

    void OnLate() override;
    Bounds WorldBounds() const override { return bounds_; }
    void WriteTo(DrawList& list, const Viewpoint& view, const Colour& tint = Colour::white) const override;

private:
    struct Selected {
        const PoisonPoolMetaballSource* source;
        Vec3 centre;
        float radius;
    };

    void Select();
    void Measure();

    std::vector<Ref<PoisonPoolMetaballSource>> sources_;
    std::vector<Selected> selected_;
    std::vector<Vec4> balls_;
    Bounds bounds_;
    float shaderTime_ = 0;
};

}  // namespace tallivar
