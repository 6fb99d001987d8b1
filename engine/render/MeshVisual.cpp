#include "engine/render/MeshVisual.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/QuadCuts.h"

namespace tallivar {
namespace {

Area Measure(std::span<const Quad> quads) {
    if (quads.empty()) return {};
    Area area = BoxOf(quads.front());
    for (const Quad& quad : quads.subspan(1)) area = area.Joined(BoxOf(quad));
    return area;
}

}  // namespace

REGISTER(MeshVisual);

void MeshVisual::Show(std::shared_ptr<const Mesh> mesh, size_t firstQuad, size_t quads) {
    mesh_ = std::move(mesh);
    firstQuad_ = firstQuad;
    quads_ = quads;
    measuredVersion_ = 0;
}

std::span<const Quad> MeshVisual::Quads() const {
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
