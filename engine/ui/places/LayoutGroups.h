// Components that arrange their object's children. They set the children's anchors to (0, 1).
#pragma once

#include "engine/assets/SelfChecking.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

// Base of rows, columns and grids. Inactive and ignored children take no space. A group reports its own sizes, so groups can be nested.
class LayoutGroup : public RectComponent, public SizeSource, public SelfChecking {
public:
    // The free space inside the group's edges, in the order left, top, right, bottom.
    Vec4 Padding() const { return padding_; }
    void SetPadding(Vec4 padding) { Change(padding_, padding); }
    Alignment Align() const { return align_; }
    void SetAlign(Alignment align) { Change(align_, align); }

    void OnEnabled() override;
    void OnDisabled() override;
    // Reports children with a position, which the group ignores.
    void Check(std::vector<std::string>& faults) const override;
    static void Describe(Fields<LayoutGroup>& f);

protected:
    friend class Layout;

    virtual void Arrange(Axis axis) = 0;

    static bool IsIgnored(const Rect& child);
    template <class Visit>
    void ForEachMember(Visit visit, bool reversed = false) const {
        const SceneObject& object = GetObject();
        for (int i = 0; i < object.ChildCount(); ++i) {
            const SceneObject& child = object.ChildAt(reversed ? object.ChildCount() - 1 - i : i);
            Rect* rect = child.IsActiveSelf() ? Rect::Of(&child) : nullptr;
            if (rect && !IsIgnored(*rect)) visit(*rect);
        }
    }
    static const LayoutSizes& Measured(const Rect& member, Axis axis) { return member.wanted_[axis]; }
    static void Place(Rect& member, Axis axis, float size, float fromEdge) { member.Drive(axis, size, fromEdge); }

    // Calculations along one axis. Distances are measured from the left and from the top.
    float PaddingAlong(Axis axis) const { return padding_[axis] + padding_[axis + 2]; }
    float Room(Axis axis) const { return GetRect().Size()[axis] - PaddingAlong(axis); }
    float AlignShare(Axis axis) const { return axis == Horizontal ? ShareOf(align_).x : 1 - ShareOf(align_).y; }
    float StartOf(Axis axis, float blockSize) const { return padding_[axis] + (Room(axis) - blockSize) * AlignShare(axis); }

private:
    Vec4 padding_{0};
    Alignment align_ = Alignment::TopLeft;
};

// Arranges children in a line.
//
// Along the line, if there is space for all preferred sizes, each child gets that and a share of the rest in proportion to its flexible
// size. If no child is flexible, the children are aligned as a block. With less space, all shrink towards their minimum sizes by the same
// fraction, and exceed the end if even those don't fit. Across the line, a flexible child gets all the space; others get their preferred
// size, limited by their minimum and the space.
class LineGroup : public LayoutGroup {
public:
    float Spacing() const { return spacing_; }
    void SetSpacing(float spacing) { Change(spacing_, spacing); }
    bool Reversed() const { return reversed_; }
    void SetReversed(bool reversed) { Change(reversed_, reversed); }

    // Whether the group sets the size of its children on this axis. The default is yes for both axes. Otherwise the children keep their own
    // size.
    bool Controls(Axis axis) const { return controls_[axis]; }
    void SetControls(Axis axis, bool controls) { Change(controls_[axis], controls); }
    // Whether every child shares in the space that is left on this axis. If the group doesn't set the children's size, each one is aligned
    // within its larger cell.
    bool Expands(Axis axis) const { return expands_[axis]; }
    void SetExpands(Axis axis, bool expands) { Change(expands_[axis], expands); }

    LayoutSizes WantedSizes(Axis axis) const override;
    static void Describe(Fields<LineGroup>& f);

protected:
    explicit LineGroup(Axis along) : along_(along) {}

private:
    void Arrange(Axis axis) override;
    void ArrangeAlong();
    void ArrangeAcross(Axis axis);
    LayoutSizes SizesOf(const Rect& member, Axis axis) const;
    void PlaceInCell(Rect& member, Axis axis, float cell, float fromEdge) const;

    Axis along_;
    float spacing_ = 0;
    bool reversed_ = false;
    std::array<bool, 2> controls_{true, true}, expands_{};
};

class Row final : public LineGroup {
public:
    Row() : LineGroup(Horizontal) {}
};

class Column final : public LineGroup {
public:
    Column() : LineGroup(Vertical) {}
};

// Arranges children in equal cells, from left to right, then down.
class Grid final : public LayoutGroup {
public:
    Vec2 Cell() const { return cell_; }
    void SetCell(Vec2 cell) { Change(cell_, cell); }
    Vec2 Gap() const { return gap_; }
    void SetGap(Vec2 gap) { Change(gap_, gap); }
    // The number of columns. 0 means as many as fit.
    int Columns() const { return columns_; }
    void SetColumns(int columns) { Change(columns_, columns); }

    LayoutSizes WantedSizes(Axis axis) const override;
    static void Describe(Fields<Grid>& f);

private:
    void Arrange(Axis axis) override;
    int MemberCount() const;
    int ColumnsInUse() const;
    float Extent(Axis axis, int cells) const { return std::max(0.f, static_cast<float>(cells) * (cell_[axis] + gap_[axis]) - gap_[axis]); }

    Vec2 cell_{100}, gap_{0};
    int columns_ = 0;
};

}  // namespace tallivar
