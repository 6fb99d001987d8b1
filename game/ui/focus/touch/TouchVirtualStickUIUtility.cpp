#include "game/ui/focus/touch/TouchVirtualStickUIUtility.h"

#include "engine/core/scene/SceneObject.h"
#include "game/input/touch/TouchUIStickImage.h"
#include "game/ui/components/motion/UIDisplay.h"

namespace tallivar {
namespace {

void SetShown(UIDisplayBase& widget, bool shown) { shown ? widget.ShowUI() : widget.HideUI(); }

}  // namespace

TouchUIStickImage* TouchVirtualStickUIUtility::GetStickForCurrentPlatform(TouchUIStickImage* image) {
    if (image) image->GetObject().SetActive(true);
    return image;
}

void TouchVirtualStickUIUtility::SetButtonInputUIVisible(UIDisplayBase* button, bool visible) {
    if (button) SetShown(*button, visible);
}

void TouchVirtualStickUIUtility::SetJointInputUIVisible(UIDisplayBase* stick, bool visible) {
    if (!stick) return;
    stick->GetObject().SetActive(true);
    SetShown(*stick, visible);
}

}  // namespace tallivar
