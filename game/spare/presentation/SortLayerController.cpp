#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"

namespace tallivar {

enum class SortDepend { DependX, DependY, DependZ };
ENUM_NAMES(SortDepend, DependX, DependY, DependZ);

namespace {

// Sorts the visuals below it once by their position on one axis: a step for each centimetre, and the farther ones are drawn first.
class SortLayerController : public Component {
public:
    float orignPos = 0;
    DrawLayer sort = DrawLayer::Stage;
    SortDepend sortDepend = SortDepend::DependX;

    void OnStarted() override {
        for (Visual* visual : GetObject().AllInChildren<Visual>()) {
            visual->layer = sort;
            visual->SetOrder(RoundToInt((orignPos - visual->GetObject().Position()[static_cast<int>(sortDepend)]) * 100));
        }
    }

    static void Describe(Fields<SortLayerController>& f) {
        f("orignPos", &SortLayerController::orignPos);
        f("sort", &SortLayerController::sort);
        f("sortDepend", &SortLayerController::sortDepend);
    }
};
REGISTER(SortLayerController);

}  // namespace
}  // namespace tallivar
