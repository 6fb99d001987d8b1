#include "engine/render/MeshVisual.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

Area Measure(std::span<const Quad> quads) {
    if (quads.empty()) return {};
    Area area{quads[0][0].position, quads[0][0].position};
    for (const Quad& quad : quads) {
        const Vec2 a = quad[0].position, b = quad[1].position, c = quad[2].position, d = quad[3].position;
        area = area.Joined({glm::min(glm::min(a, b), glm::min(c, d)), glm::max(glm::max(a, b), glm::max(c, d))});
    }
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
