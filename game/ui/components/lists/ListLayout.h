// Calculates the layout of a virtual list: the size and position of its items, and which of them are visible. Positions are measured from
// the content's upper left corner, to the right and down.
#pragma once

#include "engine/core/Math.h"
#include "engine/core/Object.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/ui/places/LayoutSizes.h"

namespace tallivar {

enum class AlignMode { Start, Center, End, Nearest };
ENUM_NAMES(AlignMode, Start, Center, End, Nearest);

// Vertical and Grid are the same: entries fill a row, and rows are added downwards. In Horizontal mode entries fill a column, and columns
// are added to the right.
enum class LayoutMode { Vertical, Horizontal, Grid };
ENUM_NAMES(LayoutMode, Vertical, Horizontal, Grid);

enum class ResponsiveMode {
    FixedPixels,
    FitWidth_FixedColumns,
    FitWidth_AutoColumns,
    FullWidthCard,
    FitHeight_FixedRows,
    FitHeight_AutoRows
};
ENUM_NAMES(ResponsiveMode, FixedPixels, FitWidth_FixedColumns, FitWidth_AutoColumns, FullWidthCard, FitHeight_FixedRows,
           FitHeight_AutoRows);

// A continuous range of entries, including both ends.
struct IndexRange {
    int first = 0, last = -1;

    int Count() const { return std::max(last - first + 1, 0); }
    bool Contains(int index) const { return index >= first && index <= last; }
    bool operator==(const IndexRange&) const = default;
};

// Cells of equal size in lines. The lines follow each other along the axis that scrolls.
struct ListCells {
    Axis along = Vertical;
    int perLine = 1;
    Vec2 size, gap;
    Vec2 before, after;  // paddings: left and top, right and bottom

    int LineCount(int dataCount) const { return (dataCount + perLine - 1) / perLine; }
    Vec2 ContentSize(int dataCount) const;
    Vec2 CornerOf(int index) const;

    // `offset` is the distance that the list has been scrolled from its start. `Within` returns the range of entries in view, and includes
    // `extraLines` more lines before and after them. `OffsetFor` returns the offset for showing an entry
    IndexRange Within(float offset, float viewSize, int dataCount, int extraLines) const;
    float OffsetFor(int index, AlignMode align, float viewSize, float offsetNow) const;

    bool operator==(const ListCells&) const = default;
};

// The cell settings of a list's template.
struct ListLayout {
    LayoutMode layoutMode = LayoutMode::Vertical;
    int constraintCount = 1;  // entries per line
    Vec2 itemSize{100}, spacing{0, 4};
    Vec4 padding, extraSafePadding;  // left, top, right, bottom; both are added

    // Sizes that depend on the viewport. A limit or an aspect ratio (width / height) of 0 is ignored
    bool responsiveSizing = true;
    ResponsiveMode responsiveMode = ResponsiveMode::FitWidth_FixedColumns;
    float minItemWidth = 120, minItemHeight = 120, maxItemWidth = 0, maxItemHeight = 0;
    float aspectWH = 0;
    float percentOfViewportWidth = 1;

    ListCells CellsFor(Vec2 viewSize) const;

    static void Describe(Fields<ListLayout>& f);

private:
    void FitFixedCount(ListCells& cells, Axis axis, float room) const;
    void FitAsManyAsGo(ListCells& cells, Axis axis, float room) const;
    void SetSide(ListCells& cells, Axis axis, float length) const;
    float Bounded(Axis axis, float length) const;
    float Least(Axis axis) const { return axis == Horizontal ? minItemWidth : minItemHeight; }
    float Most(Axis axis) const { return axis == Horizontal ? maxItemWidth : maxItemHeight; }
};

}  // namespace tallivar
