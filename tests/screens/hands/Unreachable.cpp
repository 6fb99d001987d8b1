/*
 * Compares what can be pressed on a screen with what the focus gets to, and returns the paths of
 * whatever doesn't match. Pressable collects the usable controls, then Explore walks the real
 * focus from element to element, and afterwards the focus is put back. Three kinds are listed:
 * controls that weren't reached, reached ones with an alpha of 0, and widgets that hear clicks but
 * contain no control.
 */
#include "tests/screens/hands/Unreachable.h"

#include "engine/core/The.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Group.h"
#include "engine/ui/pointers/Hits.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/spare/ui/focus/pages/ScrollRectForms.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/focus/FocusMarks.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/screens/MenuInput.h"

namespace tallivar {
namespace {

using Elements = std::vector<Ref<Selectable>>;

const Vec2 directions[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};

bool Lists(const Elements& elements, const Selectable* element) { return std::ranges::count(elements, element, &Ref<Selectable>::Get) > 0; }

Elements Pressable(const SceneObject& screen) {
    Elements pressable;
    for (Selectable* element : screen.AllInChildren<Selectable>()) {
        const bool isPassedOver = The<FocusMarks>().Has(*element, FocusMark::Ignored);
        if (element->IsUsable() && !isPassedOver && SelectFormsManager::CheckSelectRayEnable(*element)) pressable.emplace_back(element);
    }
    return pressable;
}

// A virtual list listens to all its items, but only to pass their clicks on.
bool ClickIsHeard(const UIComponent& widget) {
    const UIVirtualList* list = widget.GetObject().InParents<UIVirtualList>();
    // Takes the widget's index in the list and fetches the item back by it. Only if that is the
    // same widget does it count as an item, not just as something inside the list.
    const bool isItem = list && list->TryGetActiveItem(list->TryGetActiveItemIndex(&widget)) == &widget;
    // An item whose list has no click listener of its own needs two listeners to count, since one
    // is the list's. In all other cases one is enough.
    return widget.onUIBeClick.Count() > (isItem && list->onItemClick.Empty() ? 1 : 0);
}

// A widget that listens to clicks but has no control for the focus to stand on.
bool IsForPointersAlone(const UIComponent& widget) {
    if (!ClickIsHeard(widget) || widget.GetObject().InChildren<Selectable>()) return false;
    // Asks who would get a click at the widget's centre, so one that is covered there isn't
    // listed.
    return ReceiverOf(TopHitAt(widget.GetRect().ScreenBox().Centre()).object.Get(), Signal::Click) == &widget.GetObject();
}

Elements Explore() {
    Elements reached;
    const auto noteFocus = [&] {
        Selectable* focused = SelectFormsManager::CurrentSelect();
        if (focused && !Lists(reached, focused)) reached.emplace_back(focused);
    };

    // With nothing selected, one press downwards lets the menu pick the element to start from.
    if (!SelectFormsManager::CheckCurrentSelect(false)) MenuInput::Navigate({0, -1});
    noteFocus();
    // The list grows during the loop and serves as the queue. Hence the index: an iterator would
    // not survive emplace_back. It comes to an end because noteFocus adds no element twice.
    for (size_t i = 0; i < reached.size(); ++i) {
        for (const Vec2& direction : directions) {
            // Each direction starts from the same element again, as the press before may have
            // moved the focus.
            SelectFormsManager::SetCurrentSelect(reached[i].Get());
            // Where a press would first have to find a new element, one gets nowhere on purpose.
            if (!SelectFormsManager::CheckCurrentSelect(false)) break;
            // A scroll view that walks its own entries is left at its end.
            for (int presses = 0; presses < 100 && MenuInput::Navigate(direction); ++presses) {
                // An ordinary element gets one press. A ScrollRectForm that keeps the focus is
                // pressed on, up to 100 times, until the focus leaves it or Navigate returns
                // false.
                if (SelectFormsManager::CurrentSelect() != reached[i].Get() || !reached[i].As<ScrollRectForm>()) break;
            }
            noteFocus();
        }
    }
    return reached;
}

// The entries of such a view are reached with it.
const Selectable* FocusedFor(const Selectable& element) {
    return The<FocusMarks>().Has(element, FocusMark::ScrollItem) ? element.GetObject().InParents<ScrollRectForm>() : &element;
}

}  // namespace

std::vector<std::string> Unreachable(const KeshScreen& screen) { return Unreachable(*Ref(screen.Asset())); }

std::vector<std::string> Unreachable(const SceneObject& root) {
    const Ref<Selectable> focusBefore = SelectFormsManager::CurrentSelect();
    // Collected before the walk, which may scroll lists and so change what is usable.
    const Elements pressable = Pressable(root);
    const Elements reached = Explore();
    SelectFormsManager::SetCurrentSelect(focusBefore.Get());

    std::vector<std::string> paths;
    // The path is given from below the root: with a root path of 10 characters it starts at index
    // 11, behind the separator.
    const auto name = [&](const Component& lost) { paths.push_back(lost.GetObject().Path().substr(root.Path().size() + 1)); };
    for (const Ref<Selectable>& element : pressable) {
        if (element && element.Get() != SelectInputManager::CancelTarget() && !Lists(reached, FocusedFor(*element))) name(*element);
    }
    for (const Ref<Selectable>& element : reached) {
        // The focus may have wandered out of this root, and an element may be gone or switched off
        // since it was reached. Such elements aren't looked at for their alpha.
        const bool isMarked = element && element->GetObject().IsWithin(root) && element->GetObject().IsActive();
        if (isMarked && Group::AlphaOf(element->GetObject()) == 0) name(*element);
    }
    for (const UIComponent* widget : root.AllInChildren<UIComponent>()) {
        if (IsForPointersAlone(*widget)) name(*widget);
    }
    return paths;
}

}  // namespace tallivar
