#include "game/ui/focus/UIDropdownInteractionUtility.h"

#include "engine/core/The.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/ScrollIntoView.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"

namespace tallivar {
namespace {

Dropdown* OpenDropdownAround(const SceneObject* object) {
    Dropdown* dropdown = object ? object->InParents<Dropdown>() : nullptr;
    return dropdown && dropdown->Expanded() ? dropdown : nullptr;
}

// The focused drop-down if its list is open. A list opened by the mouse isn't focused, but contains the engine's selection.
Dropdown* OpenDropdown() {
    const Selectable* focused = SelectFormsManager::CurrentSelect();
    Dropdown* dropdown = OpenDropdownAround(focused ? &focused->GetObject() : nullptr);
    return dropdown ? dropdown : OpenDropdownAround(The<Pointers>().Selected());
}

bool IsChoosable(const Ref<Toggle>& option) { return option && option->IsActiveAndEnabled() && option->Interactable(); }

std::optional<int> FocusedOption(const Dropdown& dropdown) {
    const std::span<const Ref<Toggle>> options = dropdown.Toggles();
    for (int i = 0; i < std::ssize(options); ++i) {
        if (IsChoosable(options[i]) && options[i].Get() == SelectFormsManager::CurrentSelect()) return i;
    }
    return std::nullopt;
}

void FocusAndSelect(Selectable& element) {
    SelectFormsManager::SetCurrentSelect(&element);
    element.Select();
}

// Focuses the first usable option, searching from an index upwards or downwards. Returns whether there was one.
bool FocusOption(Dropdown& dropdown, int from, int step) {
    const std::span<const Ref<Toggle>> options = dropdown.Toggles();
    for (int i = from; i >= 0 && i < std::ssize(options); i += step) {
        if (!IsChoosable(options[i])) continue;
        Toggle& option = *options[i];
        ScrollView* view = dropdown.sheet->Get<ScrollView>();
        if (view && view->content) ScrollIntoView(*view, *view->content, option.GetRect(), Vertical);
        FocusAndSelect(option);
        return true;
    }
    return false;
}

void FocusChosenOption(Dropdown& dropdown) {
    if (!FocusOption(dropdown, dropdown.Value(), 1) && !FocusOption(dropdown, dropdown.Value(), -1)) FocusAndSelect(dropdown);
}

}  // namespace

bool UIDropdownInteractionUtility::TryOpen(Selectable* element) {
    auto* dropdown = dynamic_cast<Dropdown*>(element);
    if (!dropdown) return false;
    dropdown->Show();
    FocusChosenOption(*dropdown);
    return true;
}

bool UIDropdownInteractionUtility::TryHandleConfirm() {
    const Ref<Dropdown> dropdown = OpenDropdown();
    if (!dropdown) return false;
    if (const std::optional<int> option = FocusedOption(*dropdown)) {
        SelectInputManager::BaseAction1(*dropdown->Toggles()[*option]);
        if (dropdown) FocusAndSelect(*dropdown);
    } else {
        FocusChosenOption(*dropdown);
    }
    return true;
}

bool UIDropdownInteractionUtility::TryHandleCancel() {
    Dropdown* dropdown = OpenDropdown();
    if (!dropdown) return false;
    dropdown->Hide();
    FocusAndSelect(*dropdown);
    return true;
}

bool UIDropdownInteractionUtility::TryHandleNavigation(Vec2 direction) {
    Dropdown* dropdown = IsNoDirection(direction) ? nullptr : OpenDropdown();
    if (!dropdown) return false;
    if (std::abs(direction.y) < std::abs(direction.x)) return true;

    const int step = direction.y > 0 ? -1 : 1;
    if (const std::optional<int> option = FocusedOption(*dropdown)) {
        FocusOption(*dropdown, *option + step, step);
    } else {
        FocusChosenOption(*dropdown);
    }
    return true;
}

}  // namespace tallivar
