/*
 * Draws a range of a shared mesh and remembers its extent. Edit raises the mesh's version, and
 * Extent measures again when that differs from the version last measured. Quads fits the range to
 * the mesh on each call, so the mesh may change its size after Show.
 */
#include "engine/render/MeshVisual.h"

#include "engine/core/Simd.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

Area Measure(std::span<const Quad> quads) {
    if (quads.empty()) return {};
    // Two corners at a time.
    const auto pair = [](const Vertex& a, const Vertex& b) { return FourFloats{a.position.x, a.position.y, b.position.x, b.position.y}; };
    FourFloats low = pair(quads[0][0], quads[0][0]), high = low;
    for (const Quad& quad : quads) {
        const FourFloats left = pair(quad[0], quad[1]), right = pair(quad[2], quad[3]);
        low = Lesser(low, Lesser(left, right));
        high = Greater(high, Greater(left, right));
    }
    return Area{{low[0], low[1]}, {high[0], high[1]}}.Joined({{low[2], low[3]}, {high[2], high[3]}});
}

}  // namespace

REGISTER(MeshVisual);

void MeshVisual::Show(std::shared_ptr<const Mesh> mesh, size_t firstQuad, size_t quads) {
    mesh_ = std::move(mesh);
    firstQuad_ = firstQuad;
    quads_ = quads;
    // Versions start at 1, so 0 forces a new measurement even if both meshes have the same
    // version.
    measuredVersion_ = 0;
}

std::span<const Quad> MeshVisual::Quads() const {
    // Must come before the subtraction below, which would wrap around. With 10 quads, a range of 5
    // from 8 gives 2.
    if (!mesh_ || firstQuad_ >= mesh_->Quads().size()) return {};
    return mesh_->Quads().subspan(firstQuad_, std::min(quads_, mesh_->Quads().size() - firstQuad_));
}

Area MeshVisual::Extent() const {
    if (!mesh_) return {};
    if (std::exchange(measuredVersion_, mesh_->version_) != mesh_->version_) extent_ = Measure(Quads());
    return extent_;
}

Area MeshVisual::WholeExtent() const { return !mesh_ || Quads().size() == mesh_->Quads().size() ? Extent() : Measure(mesh_->Quads()); }

}  // namespace tallivar
