#include "game/ui/focus/pages/ListProviders.h"

#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/places/Layout.h"
#include "engine/ui/places/LayoutGroups.h"
#include "game/common/SimplePool.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/focus/FocusGeometry.h"
#include "game/ui/focus/ScrollIntoView.h"

namespace tallivar {
namespace {

using Mode = UIListSelectableLayoutMode;
using Elements = std::vector<Selectable*>;

// Elements whose centres differ by up to this number of pixels are in the same line.
constexpr float positionTolerance = 6;

Vec2 CentreOf(const Selectable* element) { return element->GetRect().ScreenBox().Centre(); }

void SortTopToBottom(std::span<Selectable*> elements) {
    std::ranges::sort(elements, {}, [](const Selectable* element) { return std::pair(-CentreOf(element).y, CentreOf(element).x); });
}

void SortLeftToRight(std::span<Selectable*> elements) {
    std::ranges::sort(elements, {}, [](const Selectable* element) { return std::pair(CentreOf(element).x, -CentreOf(element).y); });
}

bool AllInLine(const Elements& elements, Axis across) {
    return std::ranges::all_of(elements, [&](const Selectable* element) {
        return std::abs(CentreOf(element)[across] - CentreOf(elements.front())[across]) <= positionTolerance;
    });
}

// Splits elements sorted from top to bottom into rows, each sorted from left to right. Elements with a small vertical offset are in the
// same row.
void CutIntoRows(Elements& elements, std::vector<std::span<Selectable*>>& rows) {
    float heights = 0;
    for (const Selectable* element : elements) heights += element->GetRect().ScreenBox().Size().y;
    const float tolerance = std::max(positionTolerance, heights / static_cast<float>(elements.size()) / 2);

    for (auto first = elements.begin(); first != elements.end();) {
        const float lowest = CentreOf(*first).y - tolerance;
        const auto end = std::find_if(first, elements.end(), [=](const Selectable* element) { return CentreOf(element).y < lowest; });
        SortLeftToRight(rows.emplace_back(first, end));
        first = end;
    }
}

Selectable* NeighbourInGrid(Elements& elements, const Selectable* current, Vec2 direction) {
    Scratch<std::span<Selectable*>> rows;
    CutIntoRows(elements, *rows);
    const auto row = std::ranges::find_if(*rows, [&](auto each) { return std::ranges::count(each, current) > 0; });
    if (row == rows.end()) return nullptr;

    if (const int step = StepAlongColumn(direction)) {
        const ptrdiff_t next = row - rows.begin() + step;
        if (next < 0 || next >= std::ssize(*rows)) return nullptr;
        return std::ranges::min((*rows)[next], {},
                                [&](const Selectable* other) { return std::abs(CentreOf(other).x - CentreOf(current).x); });
    }
    const ptrdiff_t next = std::ranges::find(*row, current) - row->begin() + StepAlongRow(direction);
    return next >= 0 && next < std::ssize(*row) ? (*row)[next] : nullptr;
}

}  // namespace

ProvidedMove BuiltListProvider::StepThrough(const Elements& line, const Selectable* current, int step) {
    const auto place = std::ranges::find(line, current);
    if (step == 0 || place == line.end()) return {};
    const ptrdiff_t next = place - line.begin() + step;
    if (next < 0 || next >= std::ssize(line)) return ProvidedMove::PastTheEnd(blockOffAxisNavigation);
    EnsureVisible(line[next]);
    return ProvidedMove::To(line[next]);
}

void BuiltListProvider::Describe(Fields<BuiltListProvider>& f) {
    f("layoutMode", &BuiltListProvider::layoutMode);
    f("blockOffAxisNavigation", &BuiltListProvider::blockOffAxisNavigation);
}

// ---- Entries of a UIListComponent

void UIListSelectableProvider::CollectSelectables(Elements& results) {
    if (!listComponent) return;
    for (const Ref<SceneObject>& item : listComponent->Items()) AppendSelectable(results, SelectableOfItem(item.Get()));
}

const SceneObject& UIListSelectableProvider::ListParent() const {
    if (!listComponent) return GetObject();
    return listComponent->listParent ? *listComponent->listParent : listComponent->GetObject();
}

Mode UIListSelectableProvider::LayoutOf(const Elements& elements) const {
    if (layoutMode != Mode::Auto) return layoutMode;
    if (ListParent().Get<Grid>()) return Mode::Grid;
    if (ListParent().Get<Column>()) return Mode::Vertical;
    if (ListParent().Get<Row>()) return Mode::Horizontal;
    if (AllInLine(elements, Horizontal)) return Mode::Vertical;
    return AllInLine(elements, Vertical) ? Mode::Horizontal : Mode::Grid;
}

Mode UIListSelectableProvider::CollectInOrder(Elements& elements) {
    Layout::UpdateNow();
    CollectSelectables(elements);
    const Mode layout = LayoutOf(elements);
    (layout == Mode::Horizontal ? SortLeftToRight : SortTopToBottom)(elements);
    return layout;
}

Selectable* UIListSelectableProvider::GetEntrySelectable() {
    Scratch<Selectable*> elements;
    CollectInOrder(*elements);
    if (elements->empty()) return nullptr;
    EnsureVisible(elements->front());
    return elements->front();
}

bool UIListSelectableProvider::OwnsSelectable(const Selectable* element) {
    const auto standsFor = [&](const Ref<SceneObject>& item) {
        return item && element->GetObject().IsWithin(*item) && SelectableOfItem(item.Get()) == element;
    };
    return element && listComponent && std::ranges::any_of(listComponent->Items(), standsFor);
}

ProvidedMove UIListSelectableProvider::TryResolveNavigation(const Selectable* current, Vec2 direction) {
    if (IsNoDirection(direction) || !OwnsSelectable(current)) return {};
    Scratch<Selectable*> elements;
    const Mode layout = CollectInOrder(*elements);
    if (layout == Mode::Horizontal) return StepThrough(*elements, current, StepAlongRow(direction));
    if (layout == Mode::Vertical) return StepThrough(*elements, current, StepAlongColumn(direction));

    Selectable* next = NeighbourInGrid(*elements, current, direction);
    EnsureVisible(next);
    return next ? ProvidedMove::To(next) : ProvidedMove();
}

void UIListSelectableProvider::EnsureVisible(const Selectable* element) {
    if (element && listComponent) listComponent->EnsureRectVisible(&element->GetRect());
}

void UIListSelectableProvider::Describe(Fields<UIListSelectableProvider>& f) {
    f.Base<BuiltListProvider>();
    f("listComponent", &UIListSelectableProvider::listComponent);
}
REGISTER(UIListSelectableProvider);

// ---- Entries of a scroll view

void UIScrollRectSelectableProvider::CollectSelectables(Elements& results) {
    for (int i = 0; contentRoot && i < contentRoot->ChildCount(); ++i) {
        AppendSelectable(results, SelectableOfItem(&contentRoot->ChildAt(i)));
    }
}

Selectable* UIScrollRectSelectableProvider::GetEntrySelectable() {
    Scratch<Selectable*> elements;
    CollectSelectables(*elements);
    return elements->empty() ? nullptr : elements->front();
}

bool UIScrollRectSelectableProvider::OwnsSelectable(const Selectable* element) {
    return element && contentRoot && element->GetObject().IsWithin(*contentRoot);
}

bool UIScrollRectSelectableProvider::IsRow() const {
    if (layoutMode != Mode::Auto) return layoutMode == Mode::Horizontal;
    return scrollRect && scrollRect->horizontal && !scrollRect->vertical;
}

ProvidedMove UIScrollRectSelectableProvider::TryResolveNavigation(const Selectable* current, Vec2 direction) {
    Scratch<Selectable*> elements;
    CollectSelectables(*elements);
    return StepThrough(*elements, current, IsRow() ? StepAlongRow(direction) : StepAlongColumn(direction));
}

void UIScrollRectSelectableProvider::EnsureVisible(const Selectable* element) {
    Rect* content = Rect::Of(contentRoot.Get());
    if (!IsSelectableUsable(element) || !scrollRect || !content) return;
    ScrollIntoView(*scrollRect, *content, element->GetRect(), IsRow() ? Horizontal : Vertical);
}

void UIScrollRectSelectableProvider::Describe(Fields<UIScrollRectSelectableProvider>& f) {
    f.Base<BuiltListProvider>();
    f("scrollRect", &UIScrollRectSelectableProvider::scrollRect);
    f("contentRoot", &UIScrollRectSelectableProvider::contentRoot);
}
REGISTER(UIScrollRectSelectableProvider);

}  // namespace tallivar
