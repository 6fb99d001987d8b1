#include "game/Framework/boot/AdaptionModule.h"

#include "engine/render/Camera.h"
#include "game/Framework/boot/KeshSetting.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/ScreenPoints.h"

namespace tallivar {

AdaptionModule::AdaptionModule(Ref<Camera> rootCamera, Ref<Canvas> rootCanvas) : camera_(rootCamera), canvas_(rootCanvas) {
    The<Screen>().onResized.Add(this, &AdaptionModule::FitCamera);
    FitCamera();
}

void AdaptionModule::FitCamera() {
    constexpr float metresAPixel = 0.01f;
    const KeshSetting& design = *Visitor::Settings();
    const bool widthFills = design.isLandscape != IsFullDisplay();
    const float shownHeight = widthFills ? design.designWidth / The<Screen>().Aspect() : design.designHeight;
    if (camera_) camera_->lens.halfHeight = shownHeight / 2 * metresAPixel;
}

}  // namespace tallivar
