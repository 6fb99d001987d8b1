#include "game/ui/focus/pages/ButtonRows.h"

#include "engine/ui/controls/Button.h"
#include "game/common/SimplePool.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/SelectableProviders.h"

namespace tallivar {

// ---- Tabs

bool UIButtonTabNavigationUtility::IsUsable(const Button* button) {
    return button && button->GetObject().IsActive() && button->Interactable();
}

bool UIButtonTabNavigationUtility::TryNavigate(std::span<Button* const> buttons, int direction, int currentIndex,
                                               const Button* currentButton) {
    const ptrdiff_t count = std::ssize(buttons), firstUsable = std::ranges::find_if(buttons, IsUsable) - buttons.begin();
    if (direction == 0 || firstUsable == count) return false;

    ptrdiff_t index = currentIndex < 0 && currentButton ? std::ranges::find(buttons, currentButton) - buttons.begin() : currentIndex;
    if (index < 0 || index >= count) index = firstUsable;
    do {
        index = (index + (direction > 0 ? 1 : -1) + count) % count;
    } while (!IsUsable(buttons[index]));

    const Ref<Button> reached = buttons[index];
    reached->clicked.Raise();
    SelectFormsManager::SetCurrentSelect(reached.Get());
    return true;
}

// ---- Entries of a view

bool ViewInputSelectionUtility::IsContained(Entries entries, const Selectable* element) {
    return element && std::ranges::any_of(entries, [&](const SelectableData& entry) { return entry.selectable.Get() == element; });
}

Selectable* ViewInputSelectionUtility::FindSelectable(Entries entries, PadControl target) {
    for (const SelectableData& entry : entries) {
        if (entry.target == target && IsSelectableUsable(entry.selectable.Get())) return entry.selectable.Get();
    }
    return nullptr;
}

bool ViewInputSelectionUtility::TrySelectFallback(Entries entries, Selectable* preferred) {
    Scratch<Selectable*> usable;
    if (IsContained(entries, preferred)) AppendSelectable(*usable, preferred);
    for (const SelectableData& entry : entries) AppendSelectable(*usable, entry.selectable.Get());
    if (!usable->empty()) SelectFormsManager::SetCurrentSelect(usable->front());
    return !usable->empty();
}

bool ViewInputSelectionUtility::TryMoveSelection(Entries entries, Vec2 direction, Selectable* preferred) {
    if (IsNoDirection(direction)) return false;
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    if (!IsSelectableUsable(focused) || !IsContained(entries, focused)) return TrySelectFallback(entries, preferred);

    Scratch<Selectable*> usable;
    for (const SelectableData& entry : entries) AppendSelectable(*usable, entry.selectable.Get());
    Selectable* target = SelectFormsManager::MoveSelectable(direction, *focused, *usable, true);
    if (target) SelectFormsManager::CurrentSelectMoveChange(*target, direction);
    return target != nullptr;
}

void ViewInputSelectionUtility::ClearCurrentIfContained(Entries entries) {
    if (IsContained(entries, SelectFormsManager::CurrentSelect())) SelectFormsManager::ClearCurrent();
}

}  // namespace tallivar
