/*
 * Turns focus moves into entries of a virtual list. The queries run Prepare before they read the
 * list, so that indices and items belong to the current layout. A move works out a target index
 * from lines and columns, then MoveTo scrolls there and looks up the item that the scroll has made
 * active.
 */
#include "game/spare/ui/focus/pages/UIVirtualListSelectableProvider.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/places/Layout.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/focus/FocusGeometry.h"

namespace tallivar {

bool UIVirtualListSelectableProvider::Prepare() const {
    if (!virtualList) return false;
    Layout::UpdateNow();
    virtualList->ForceLayoutNow();
    return virtualList->DataCount() > 0;
}

// Needs a list, so callers run Prepare first. The Prepare in here lays out the new position.
// Without it, SelectableAt could miss the entry's item.
void UIVirtualListSelectableProvider::ScrollTo(int index) const {
    virtualList->ScrollToIndex(index, scrollAlign, true);
    Prepare();
}

Selectable* UIVirtualListSelectableProvider::SelectableAt(int index) const {
    const UIComponent* item = virtualList->TryGetActiveItem(index);
    return item ? SelectableOfItem(&item->GetObject()) : nullptr;
}

void UIVirtualListSelectableProvider::CollectSelectables(std::vector<Selectable*>& results) {
    if (!Prepare()) return;
    const int last = virtualList->GetLastVisibleIndex();
    for (int index = std::max(virtualList->GetFirstVisibleIndex(), 0); index <= last; ++index) {
        AppendSelectable(results, SelectableAt(index));
    }
}

Selectable* UIVirtualListSelectableProvider::GetEntrySelectable() {
    if (!Prepare()) return nullptr;
    const int firstSeen = virtualList->GetFirstVisibleIndex();
    // An override beyond the end becomes the last entry: 20 in a list of 5 gives 4. Prepare has
    // ruled out an empty list, so the upper bound is at least 0.
    const int wanted = Clamp(entryIndexOverride < 0 ? firstSeen : entryIndexOverride, 0, virtualList->DataCount() - 1);
    if (wanted < firstSeen || wanted > virtualList->GetLastVisibleIndex()) ScrollTo(wanted);

    for (int index = wanted; index <= virtualList->ActiveRange().last; ++index) {
        if (Selectable* element = SelectableAt(index)) return element;
    }
    return nullptr;
}

bool UIVirtualListSelectableProvider::OwnsSelectable(const Selectable* element) {
    return element && Prepare() && virtualList->TryGetActiveItemIndex(element) >= 0;
}

ProvidedMove UIVirtualListSelectableProvider::TryResolveNavigation(const Selectable* current, Vec2 direction) {
    if (IsNoDirection(direction) || !Prepare()) return {};
    if (!OwnsSelectable(current)) {
        Selectable* entry = GetEntrySelectable();
        return entry ? ProvidedMove::To(entry) : ProvidedMove();
    }

    const int index = virtualList->TryGetActiveItemIndex(current), count = virtualList->DataCount();
    const int perLine = std::max(1, virtualList->RuntimeConstraintCount());
    const bool isGrid = virtualList->layoutMode == LayoutMode::Grid;

    if (const int lines = virtualList->layoutMode == LayoutMode::Horizontal ? StepAlongRow(direction) : StepAlongColumn(direction)) {
        const int line = index / perLine + lines;
        if (line < 0 || line * perLine >= count) return ProvidedMove::PastTheEnd(blockOffAxisNavigation && !isGrid);
        return MoveTo(std::min(index + lines * perLine, count - 1));
    }

    const int beside = index + StepAlongRow(direction);
    // The division keeps a step from wrapping: with 4 per line, 3 to 4 changes the line and is
    // refused. A negative index needs its own test, because -1 / 4 is 0 in C++, the line of index
    // 0.
    return isGrid && beside >= 0 && beside < count && beside / perLine == index / perLine ? MoveTo(beside) : ProvidedMove();
}

ProvidedMove UIVirtualListSelectableProvider::MoveTo(int index) const {
    ScrollTo(index);
    Selectable* next = SelectableAt(index);
    return next ? ProvidedMove::To(next) : ProvidedMove();
}

void UIVirtualListSelectableProvider::Describe(Fields<UIVirtualListSelectableProvider>& f) {
    f("virtualList", &UIVirtualListSelectableProvider::virtualList);
    f("blockOffAxisNavigation", &UIVirtualListSelectableProvider::blockOffAxisNavigation);
    f("scrollAlign", &UIVirtualListSelectableProvider::scrollAlign);
    f("entryIndexOverride", &UIVirtualListSelectableProvider::entryIndexOverride);
}
REGISTER(UIVirtualListSelectableProvider);

}  // namespace tallivar
