/*
 * Turns a list's settings and the size of its viewport into equal cells, and answers by arithmetic
 * where each entry lies, so no positions are stored. CellsFor starts from the fixed settings, then
 * the responsive mode may replace the cell size and the number per line. The ListCells methods all
 * step by size plus gap after the leading padding, so a change to that step in one must be made in
 * the others.
 */
#include "game/ui/components/lists/ListLayout.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {
namespace {

// Tolerance for rounding errors at the edges of lines far down a long list.
constexpr float roundingSlack = 0.125f;

// The length of each of `count` items with gaps only between them: a room of 320 with a gap of 10
// and 3 items gives (320 - 20) / 3 = 100. The count must be at least 1.
float SharedOut(float room, float gap, int count) { return (room - gap * (count - 1)) / count; }

}  // namespace

// ---- Cells

Vec2 ListCells::ContentSize(int dataCount) const {
    // Across the lines the full `perLine` counts even if fewer entries exist. Seven entries at 3
    // per line make 3 lines. With no entries the line count is 0, and the clamp keeps the gap from
    // turning negative.
    Vec2 counts(perLine);
    counts[along] = LineCount(dataCount);
    return before + size * counts + gap * glm::max(counts - 1.f, 0.f) + after;
}

Vec2 ListCells::CornerOf(int index) const {
    // Both parts get the place within the line, then the scrolling axis is overwritten with the
    // line number. In a vertical list with 3 per line, entry 7 lands in column 1 of row 2.
    Vec2 cell(index % perLine);
    cell[along] = index / perLine;
    return before + (size + gap) * cell;
}

IndexRange ListCells::Within(float offset, float viewSize, int dataCount, int extraLines) const {
    // The divisor is at least 1, so cells without size can't cause a division by zero.
    const auto lineAt = [&](float place) { return FloorToInt((place - before[along]) / std::max(size[along] + gap[along], 1.f)); };
    const int firstLine = std::max(lineAt(offset + roundingSlack) - extraLines, 0);
    const int lastLine = lineAt(offset + viewSize) + extraLines;
    // Past the end of the data, or with no data, `last` falls below `first`, which IndexRange
    // counts as empty.
    return {firstLine * perLine, std::min(dataCount, (lastLine + 1) * perLine) - 1};
}

float ListCells::OffsetFor(int index, AlignMode align, float viewSize, float offsetNow) const {
    // An entry longer than the view leaves no spare room, so all alignments then give its start.
    const float start = CornerOf(index)[along], spare = std::max(viewSize - size[along], 0.f);
    const float centre = start - spare / 2, end = start - spare;
    if (align == AlignMode::Start) return start;
    if (align == AlignMode::Center) return centre;
    if (align == AlignMode::End) return end;
    // Takes the candidate closest to the current offset; on a tie the centre wins, as it is listed
    // first. With start 500, a view of 300 and a size of 100, the candidates are 400, 500 and 300,
    // and from offset 0 the result is 300.
    return std::ranges::min({centre, start, end}, {}, [&](float offset) { return std::abs(offset - offsetNow); });
}

// ---- Calculating the cells from the settings

ListCells ListLayout::CellsFor(Vec2 viewSize) const {
    const Vec4 margins = padding + extraSafePadding;
    ListCells cells{.along = layoutMode == LayoutMode::Horizontal ? Horizontal : Vertical,
                    .perLine = std::max(constraintCount, 1),
                    .size = itemSize,
                    .gap = spacing,
                    .before = {margins.x, margins.y},
                    .after = {margins.z, margins.w}};
    const Vec2 room = glm::max(viewSize - cells.before - cells.after, 0.f);
    const float roomAcross = cells.along == Vertical ? room.x : room.y;
    // A viewport with no room across the lines can't be shared out, so the configured size stands.
    if (!responsiveSizing || roomAcross < 1) return cells;

    switch (responsiveMode) {
        case ResponsiveMode::FixedPixels: SetSide(cells, Horizontal, itemSize.x); break;
        case ResponsiveMode::FitWidth_FixedColumns: FitFixedCount(cells, Horizontal, room.x); break;
        case ResponsiveMode::FitWidth_AutoColumns: FitAsManyAsGo(cells, Horizontal, room.x); break;
        case ResponsiveMode::FitHeight_FixedRows: FitFixedCount(cells, Vertical, room.y); break;
        case ResponsiveMode::FitHeight_AutoRows: FitAsManyAsGo(cells, Vertical, room.y); break;
        case ResponsiveMode::FullWidthCard:
            // Must be set before the fit, which divides by it.
            cells.perLine = 1;
            FitFixedCount(cells, Horizontal, room.x * Clamp01(percentOfViewportWidth));
            break;
    }
    return cells;
}

void ListLayout::FitFixedCount(ListCells& cells, Axis axis, float room) const {
    SetSide(cells, axis, Bounded(axis, SharedOut(room, spacing[axis], cells.perLine)));
}

// If minimum and maximum contradict each other, the minimum is used here.
void ListLayout::FitAsManyAsGo(ListCells& cells, Axis axis, float room) const {
    const float gap = spacing[axis], most = Most(axis);
    // n items need n - 1 gaps, so one gap is added to the room. With room 500, gap 10 and minimum
    // 120, 510 / 130 gives 3 items, which then grow to 160 each.
    const auto countOf = [&](float length) { return FloorToInt((room + gap) / (length + gap)); };

    cells.perLine = std::max(countOf(std::max(Least(axis), 1.f)), 1);
    if (most > 0 && SharedOut(room, gap, cells.perLine) > most) cells.perLine = std::max(cells.perLine, countOf(most));
    const float length = SharedOut(room, gap, cells.perLine);
    SetSide(cells, axis, std::max(most > 0 ? std::min(length, most) : length, Least(axis)));
}

void ListLayout::SetSide(ListCells& cells, Axis axis, float length) const {
    cells.size[axis] = length;
    // With a ratio, the other side follows from this one and replaces the configured size: a width
    // of 160 at 1.6 gives a height of 100.
    if (aspectWH <= 0) return;
    if (axis == Horizontal) cells.size.y = std::max(length / aspectWH, 1.f);
    if (axis == Vertical) cells.size.x = std::max(length * aspectWH, 1.f);
}

float ListLayout::Bounded(Axis axis, float length) const {
    if (Least(axis) > 0) length = std::max(length, Least(axis));
    // The maximum is applied last, so here it wins over a larger minimum.
    return Most(axis) > 0 ? std::min(length, Most(axis)) : length;
}

void ListLayout::Describe(Fields<ListLayout>& f) {
    f("layoutMode", &ListLayout::layoutMode);
    f("constraintCount", &ListLayout::constraintCount);
    f("itemSize", &ListLayout::itemSize);
    f("spacing", &ListLayout::spacing);
    f("padding", &ListLayout::padding);
    f("extraSafePadding", &ListLayout::extraSafePadding);
    f("responsiveSizing", &ListLayout::responsiveSizing);
    f("responsiveMode", &ListLayout::responsiveMode);
    f("minItemWidth", &ListLayout::minItemWidth);
    f("minItemHeight", &ListLayout::minItemHeight);
    f("maxItemWidth", &ListLayout::maxItemWidth);
    f("maxItemHeight", &ListLayout::maxItemHeight);
    f("aspectWH", &ListLayout::aspectWH);
    f("percentOfViewportWidth", &ListLayout::percentOfViewportWidth);
}

}  // namespace tallivar
