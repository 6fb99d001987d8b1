/*
 * Builds the canvas for a group of dialogs from a template and fits it to the screen. Both factory
 * methods end in one helper, which copies the template, sets up scaling and returns the component
 * that the template must already have. They differ only in template, reference size and match
 * factor, where 1 fits the height and 0 the width.
 */
#include "game/services/panels/PanelCanvas.h"

#include <string_view>

#include "engine/assets/Template.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/ui/places/CanvasScaler.h"
#include "game/common/ScreenPoints.h"

namespace tallivar {
namespace {

PanelCanvas& CreatePanelCanvas(std::string_view templateName, SceneObject* parent, Vec2 reference, float match) {
    const Ref<SceneObject> root = CopyTemplate(templateName, parent);
    if (!parent) Scenes::Keep(*root);
    root->Add<CanvasScaler>().Set(reference, match);
    return root->Need<PanelCanvas>();
}

}  // namespace

void PanelCanvas::Describe(Fields<PanelCanvas>& f) {
    f("windowLayer", &PanelCanvas::windowLayer);
    f("topLayer", &PanelCanvas::topLayer);
}
REGISTER(PanelCanvas);

bool IsLandscapeScreen() { return The<Screen>().Aspect() > 1; }

PanelCanvas& PanelCanvas::CreateForPlayTime(Vec2 designSize, SceneObject* parent) {
    // An upright screen uses height / width as a blend of both fits: a design of 1920 x 1080 gives
    // 0.5625. The width must not be 0.
    return CreatePanelCanvas("AntiCanvas", parent, designSize, IsLandscapeScreen() ? 1 : designSize.y / designSize.x);
}

PanelCanvas& PanelCanvas::CreateForLogin(bool isLandscape) {
    return CreatePanelCanvas("ALCanvas", nullptr, IsLandscapeScreen() ? Vec2(1920, 1080) : Vec2(1080, 1920),
                             IsFullDisplay() == isLandscape ? 1 : 0);
}

}  // namespace tallivar
