#include "game/ui/focus/pages/SelectableProviders.h"

#include "engine/ui/controls/Selectable.h"
#include "game/common/SimplePool.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/focus/FocusGeometry.h"

namespace tallivar {

bool IsSelectableUsable(const Selectable* element) {
    return element && element->GetObject().IsActive() && element->Interactable() && element->target;
}

void AppendSelectable(std::vector<Selectable*>& results, Selectable* element) {
    if (IsSelectableUsable(element) && std::ranges::find(results, element) == results.end()) results.push_back(element);
}

Selectable* SelectableOfItem(const SceneObject* item) {
    if (!item || !item->IsActive()) return nullptr;
    Scratch<IUIPrimarySelectableProvider*> widgets;
    item->Collect(*widgets);
    for (IUIPrimarySelectableProvider* widget : widgets) {
        if (Selectable* primary = widget->GetPrimarySelectable(); IsSelectableUsable(primary)) return primary;
    }

    Scratch<Selectable*> controls;
    item->CollectInChildren(*controls);
    const auto usable = std::ranges::find_if(*controls, IsSelectableUsable);
    return usable == controls.end() ? nullptr : *usable;
}

int StepAlongRow(Vec2 direction) {
    if (IsNoDirection(direction) || std::abs(direction.x) < std::abs(direction.y)) return 0;
    return direction.x > 0 ? 1 : -1;
}

int StepAlongColumn(Vec2 direction) { return StepAlongRow({-direction.y, direction.x}); }

}  // namespace tallivar
