#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/MeshVisual.h"
#include "game/spare/Framework/components/RendererEvent.h"

namespace tallivar {
namespace {

// Sets the colour of all corners in its own copy of a mesh, in each frame while the mesh is seen.
class MeshController final : public Component {
public:
    static void Describe(Fields<MeshController>& f) {
        f("filter", &MeshController::filter);
        f("rate", &MeshController::rate);
        f("color", &MeshController::color);
        f("updateColor", &MeshController::updateColor);
    }

    // The default is the first one at or below this object.
    Ref<MeshVisual> filter;
    // The rate multiplies everything except the alpha
    Colour color = Colour::clear;
    float rate = 0;
    bool updateColor = false;

    void OnCreated() override {
        if (!filter) filter = GetObject().InChildren<MeshVisual>(Inactive::Too);
        SetEnabled(updateColor && filter);
        if (!filter) return;
        RendererEvent& sight = filter->GetObject().GetOrAdd<RendererEvent>();
        sight.On_BecameVisible.Add(this, [this] { SetEnabled(updateColor); });
        sight.On_BecameInvisible.Add(this, [this] { SetEnabled(false); });
    }

    void OnFrame() override {
        if (!filter) return;
        if (filter->GetMesh() != mesh_) {
            mesh_->Edit().assign(filter->Quads().begin(), filter->Quads().end());
            filter->Show(mesh_);
        }
        const std::uint32_t packed = (color * rate).WithAlpha(color.a).Packed();
        for (Quad& quad : mesh_->Edit()) {
            for (Vertex& corner : quad) corner.colour = packed;
        }
    }

private:
    std::shared_ptr<Mesh> mesh_ = std::make_shared<Mesh>();
};
REGISTER(MeshController);

}  // namespace
}  // namespace tallivar
