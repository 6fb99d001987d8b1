#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

// Keeps its object's size and offset in the world as they were when it was enabled, even if a parent is scaled.
class ScaleAndPositionCompensator final : public Component {
public:
    static void Describe(Fields<ScaleAndPositionCompensator>& f) { f("parent", &ScaleAndPositionCompensator::parent); }

    Ref<SceneObject> parent;

    void OnEnabled() override {
        position_ = GetObject().LocalPosition();
        rotation_ = GetObject().LocalRotation();
        scale_ = GetObject().LocalScale();
    }

    void OnLate() override {
        if (!parent) return;
        const Vec3 parentScale = parent->Scale(), size = glm::abs(parentScale);
        if (std::min({size.x, size.y, size.z}) < 1e-6f) return;
        GetObject().SetLocalPosition(position_ / parentScale);
        GetObject().SetLocalRotation(rotation_);
        GetObject().SetLocalScale(scale_ / parentScale);
    }

private:
    Vec3 position_, scale_;
    Quat rotation_;
};
REGISTER(ScaleAndPositionCompensator);

}  // namespace
}  // namespace tallivar
