/*
 * Draws the modules and moves the focus through their grid, the column of tags and the action
 * button. Neighbour reduces the direction to a step of one along a single axis, then applies the
 * rules of the area where the focus is.
 */
#include <algorithm>
#include <cmath>

#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/press/UIComponent.h"
#include "game/ui/hub/handbook/HandbookTab.h"
#include "game/ui/hub/handbook/HandbookWidgets.h"

namespace tallivar {

REGISTER(HandbookEnhanceTab);

void HandbookEnhanceTab::RenderTile(UIComponent& item, int index) {
    // The click handler keeps the id instead of the index, because a later query may put another
    // module at this index.
    const int id = entries_[index].Id;
    item.Need<ComHandbookTile>().Bind(entries_[index], id == selectedId_, [this, id] { Select(id); });
}

HandbookPlace HandbookEnhanceTab::Neighbour(HandbookPlace from, Vec2 direction) const {
    using Kind = HandbookPlace::Kind;
    const bool isSideways = std::abs(direction.x) > std::abs(direction.y);
    // One of the two steps is zero. A positive y points up, which means a lower row or tag index.
    const int right = isSideways ? (direction.x > 0 ? 1 : -1) : 0, down = isSideways ? 0 : (direction.y > 0 ? -1 : 1);

    if (from.kind == Kind::Tile) return NeighbourInGrid(from.index, right, down);
    if (from.kind == Kind::Tag) {
        if (right < 0) return {Kind::Tile, listGrid->GetFirstVisibleIndex()};
        return right > 0 ? HandbookPlace{Kind::Action} : HandbookPlace{Kind::Tag, from.index + down};
    }
    // From here on the focus is on the action button. Item 0 of the filter clears it, so the last
    // tag has the index size - 1.
    if (direction.y > 0 && listTagFilter) return {Kind::Tag, static_cast<int>(listTagFilter->Items().size()) - 1};
    return right < 0 ? EntryPlace() : HandbookPlace();
}

// Moving down to a shorter last row leads to its last tile. Moving right at the end of a row leads to the first tag.
HandbookPlace HandbookEnhanceTab::NeighbourInGrid(int index, int right, int down) const {
    // At least one column is assumed, because the next line divides by this number.
    const int columns = std::max(listGrid->RuntimeConstraintCount(), 1);
    const int row = index / columns + down, column = index % columns + right;
    if (right > 0 && (column == columns || index + 1 == Count())) return {HandbookPlace::Kind::Tag, 0};
    if (column < 0 || row < 0 || row * columns >= Count()) return {};
    // With 4 columns and 10 modules, down from index 7 aims at 2 * 4 + 3 = 11 and is limited to 9.
    // Down from 9 would start row 3 at 12, so the check above returns an empty place.
    return {HandbookPlace::Kind::Tile, std::min(row * columns + column, Count() - 1)};
}

}  // namespace tallivar
