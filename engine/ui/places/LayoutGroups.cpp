/*
 * Calculates the sizes that rows, columns and grids need, and places their members. Layout asks
 * for WantedSizes on the way up and calls Arrange on the way down, for one axis at a time. Lines
 * work with the sizes measured for their members, grids with a fixed cell. Both hand the result to
 * Place, which drives the member's rectangle.
 */
#include "engine/ui/places/LayoutGroups.h"

#include "engine/core/TypeName.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/text/Format.h"
#include "engine/ui/places/LayoutElement.h"

namespace tallivar {
namespace {

// The axis is a template parameter, so that the lambdas can use it without a capture.
template <Axis axis>
void DescribeAxis(Fields<LineGroup>& f, const char* controlsName, const char* expandsName) {
    const auto controls = [](const LineGroup& group) { return group.Controls(axis); };
    const auto expands = [](const LineGroup& group) { return group.Expands(axis); };
    f(controlsName, controls, [](LineGroup& group, bool on) { group.SetControls(axis, on); });
    f(expandsName, expands, [](LineGroup& group, bool on) { group.SetExpands(axis, on); });
}

}  // namespace

bool LayoutGroup::IsIgnored(const Rect& child) { return child.beside.element && child.beside.element->Ignored(); }

void LayoutGroup::OnEnabled() {
    Enter(&Rect::Beside::layout);
    AskForLayout();
}

void LayoutGroup::OnDisabled() {
    Leave(&Rect::Beside::layout);
    // After leaving, this request has an effect only if an outer group includes the object or it
    // also has a FitContent.
    AskForLayout();
}

void LayoutGroup::Check(std::vector<std::string>& faults) const {
    if (!Enabled()) return;
    for (const SceneObject* child : GetObject().Children()) {
        const Rect* rect = Rect::Of(child);
        const auto* element = child->Get<LayoutElement>();
        // A position of (0, 0) is the same as none, so it isn't reported.
        if (!rect || rect->AnchoredPosition() == Vec2(0) || (element && element->Ignored())) continue;
        faults.push_back(Format("its {0} ignores the position of {1}. \"LayoutElement\": {{ \"ignored\": true }} in {1} would free it",
                                NameOf(typeid(*this)), child->Name()));
    }
}

void LayoutGroup::Describe(Fields<LayoutGroup>& f) {
    f("padding", &LayoutGroup::Padding, &LayoutGroup::SetPadding);
    f("align", &LayoutGroup::Align, &LayoutGroup::SetAlign);
}

// ---- Rows and columns

LayoutSizes LineGroup::SizesOf(const Rect& member, Axis axis) const {
    const float own = member.SizeDelta()[axis];
    // A size that the group doesn't control is both minimum and preferred, so the line can't
    // shrink it: a size delta of 60 gives {60, 60, 0}.
    LayoutSizes sizes = controls_[axis] ? Measured(member, axis) : LayoutSizes{own, own, 0};
    if (expands_[axis]) sizes.flexible = std::max(sizes.flexible, 1.f);
    return sizes;
}

// Adds the sizes along the line and takes the largest across it. Members that prefer 50 and 70,
// with a spacing of 10 and a padding of 5 on each side, need 140 along the line and 80 across. The
// gap starts at 0, so there is spacing only between members.
LayoutSizes LineGroup::WantedSizes(Axis axis) const {
    LayoutSizes total;
    float gap = 0;
    ForEachMember([&](const Rect& member) {
        const LayoutSizes sizes = SizesOf(member, axis);
        if (axis == along_) {
            total = {total.minimum + gap + sizes.minimum, total.preferred + gap + sizes.preferred, total.flexible + sizes.flexible};
            gap = spacing_;
        } else {
            total = {std::max(total.minimum, sizes.minimum), std::max(total.preferred, sizes.preferred),
                     std::max(total.flexible, sizes.flexible)};
        }
    });
    return {total.minimum + PaddingAlong(axis), total.preferred + PaddingAlong(axis), total.flexible};
}

void LineGroup::Arrange(Axis axis) { axis == along_ ? ArrangeAlong() : ArrangeAcross(axis); }

void LineGroup::ArrangeAlong() {
    const LayoutSizes total = WantedSizes(along_);
    const float size = GetRect().Size()[along_];
    // The total includes padding and spacing, so the rest is really free. If 100 is left for
    // flexible sizes of 1 and 3, a share is 25, and the members get 25 and 75 more.
    const float rest = std::max(0.f, size - total.preferred);
    const float restShare = total.flexible > 0 ? rest / total.flexible : 0;
    // The position of the available size between minimum and preferred. With totals of 100 and
    // 200, a size of 150 gives 0.5, and each member gets the middle of its own two sizes.
    const float t = InverseLerp(total.minimum, total.preferred, size);

    // Flexible members use up the rest, so there is only something to align without them.
    float next = Padding()[along_] + (total.flexible > 0 ? 0 : rest * AlignShare(along_));
    const auto place = [&](Rect& member) {
        const LayoutSizes sizes = SizesOf(member, along_);
        const float cell = std::lerp(sizes.minimum, sizes.preferred, t) + sizes.flexible * restShare;
        PlaceInCell(member, along_, cell, next);
        next += cell + spacing_;
    };
    ForEachMember(place, reversed_);
}

void LineGroup::ArrangeAcross(Axis axis) {
    const float room = Room(axis);
    ForEachMember([&](Rect& member) {
        const LayoutSizes sizes = SizesOf(member, axis);
        // The minimum wins over the room: with a room of 80, a preferred size of 100 and a minimum
        // of 90, the cell is 90 and sticks out.
        const float cell = std::max(sizes.minimum, sizes.flexible > 0 ? room : std::min(sizes.preferred, room));
        PlaceInCell(member, axis, cell, StartOf(axis, cell));
    });
}

void LineGroup::PlaceInCell(Rect& member, Axis axis, float cell, float fromEdge) const {
    const float size = controls_[axis] ? cell : member.SizeDelta()[axis];
    // Without control, a member of size 65 in a cell of 125 starts 30 after the cell's edge if
    // centred.
    Place(member, axis, size, fromEdge + (cell - size) * AlignShare(axis));
}

void LineGroup::Describe(Fields<LineGroup>& f) {
    f.Base<LayoutGroup>();
    f("spacing", &LineGroup::Spacing, &LineGroup::SetSpacing);
    f("reversed", &LineGroup::Reversed, &LineGroup::SetReversed);
    DescribeAxis<Horizontal>(f, "controlsWidth", "expandsWidth");
    DescribeAxis<Vertical>(f, "controlsHeight", "expandsHeight");
}
REGISTER(Row);
REGISTER(Column);

// ---- Grids

int Grid::MemberCount() const {
    int count = 0;
    ForEachMember([&](const Rect&) { ++count; });
    return count;
}

int Grid::ColumnsInUse() const {
    if (columns_ > 0) return columns_;
    const float step = std::max(1.f, cell_.x + gap_.x);
    // The last column needs no gap after it, so one is added to the room: with a width of 320,
    // cells of 100 and gaps of 10, 330 / 110 gives 3. The small addition keeps rounding from
    // losing a column that fits exactly. The step is at least 1, so the division is always
    // possible.
    return std::max(1, FloorToInt((Room(Horizontal) + gap_.x) / step + 1e-3f));
}

LayoutSizes Grid::WantedSizes(Axis axis) const {
    const auto sizes = [&](int fewest, int best) {
        return LayoutSizes{Extent(axis, fewest) + PaddingAlong(axis), Extent(axis, best) + PaddingAlong(axis), 0};
    };
    // With automatic columns, the grid can shrink to one column, but prefers all members side by
    // side.
    if (axis == Horizontal) return columns_ > 0 ? sizes(columns_, columns_) : sizes(1, MemberCount());
    // Rounds up: 7 members in 3 columns need 3 rows. Automatic columns depend on the current
    // width, so the width must be set before the height is measured.
    const int rows = (MemberCount() + ColumnsInUse() - 1) / ColumnsInUse();
    return sizes(rows, rows);
}

void Grid::Arrange(Axis axis) {
    const int count = MemberCount(), columns = ColumnsInUse();
    // Only occupied columns count, so 2 members in a grid of 3 columns are aligned as a block of
    // 2.
    const float start = StartOf(axis, Extent(axis, axis == Horizontal ? std::min(count, columns) : (count + columns - 1) / columns));
    int index = 0;
    ForEachMember([&](Rect& member) {
        // With 3 columns, the member with index 4 is in column 1 and row 1, counted from 0.
        const int cell = axis == Horizontal ? index % columns : index / columns;
        Place(member, axis, cell_[axis], start + static_cast<float>(cell) * (cell_[axis] + gap_[axis]));
        ++index;
    });
}

void Grid::Describe(Fields<Grid>& f) {
    f.Base<LayoutGroup>();
    f("cell", &Grid::Cell, &Grid::SetCell);
    f("gap", &Grid::Gap, &Grid::SetGap);
    f("columns", &Grid::Columns, &Grid::SetColumns);
}
REGISTER(Grid);

}  // namespace tallivar
