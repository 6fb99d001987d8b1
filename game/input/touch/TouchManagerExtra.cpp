#include "game/input/touch/TouchManagerExtra.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Selectable.h"
#include "game/input/touch/TouchUIButtonControl.h"
#include "game/input/touch/TouchUIStickControl.h"
#include "game/input/touch/TouchUIStickImage.h"

namespace tallivar {

void TouchManagerExtra::SetJoint(TouchUIStickImage* image) {
    auto* const stick = Get<TouchUIStickControl>();
    if (!stick) return;
    if (image) image->GetObject().SetActive(true);
    stick->SetController(image);
}

void TouchManagerExtra::SetTouchButton(std::span<const SelectableData> entries) {
    for (TouchUIButtonControl* button : GetObject().GetAll<TouchUIButtonControl>()) {
        const auto entry = std::ranges::find(entries, button->target, &SelectableData::target);
        button->SetSelectable(entry == entries.end() ? nullptr : entry->selectable.Get());
    }
}
REGISTER(TouchManagerExtra);

void SelectableData::Describe(Fields<SelectableData>& f) {
    f("target", &SelectableData::target);
    f("selectable", &SelectableData::selectable);
    f("canvasGroup", &SelectableData::canvasGroup);
}

}  // namespace tallivar
