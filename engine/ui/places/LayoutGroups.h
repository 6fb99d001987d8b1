// Components that place their object's children. They set the children's anchors to (0, 1).
#pragma once

#include "engine/ui/places/Rect.h"

namespace tallivar {

// What rows, columns and grids share. Inactive and ignored children take no room. A group reports its own sizes, so groups nest.
class LayoutGroup : public RectComponent, public SizeSource {
public:
    // Left, top, right, bottom.
    Vec4 Padding() const { return padding_; }
    void SetPadding(Vec4 padding) { Change(padding_, padding); }
    Alignment Align() const { return align_; }
    void SetAlign(Alignment align) { Change(align_, align); }

    void OnEnabled() override;
    void OnDisabled() override;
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

    // Distances count from the left and from the top.
    float PaddingAlong(Axis axis) const { return padding_[axis] + padding_[axis + 2]; }
    float Room(Axis axis) const { return GetRect().Size()[axis] - PaddingAlong(axis); }
    float AlignShare(Axis axis) const { return axis == Horizontal ? ShareOf(align_).x : 1 - ShareOf(align_).y; }
    float StartOf(Axis axis, float blockSize) const { return padding_[axis] + (Room(axis) - blockSize) * AlignShare(axis); }

private:
    Vec4 padding_{0};
    Alignment align_ = Alignment::TopLeft;
};

// Children one after the other.
//
// Along the line, with room for all preferred sizes, each gets that and a share of the rest by flexible size; if no child is flexible the
// block is aligned. With less room each gets minimum + t · (preferred − minimum), which may run past the end. Across the line a child gets
// all the room if it is flexible, else its preferred size within minimum and room.
class LineGroup : public LayoutGroup {
public:
    float Spacing() const { return spacing_; }
    void SetSpacing(float spacing) { Change(spacing_, spacing); }
    bool Reversed() const { return reversed_; }
    void SetReversed(bool reversed) { Change(reversed_, reversed); }

    // Both axes are controlled unless told otherwise. On one that isn't, children keep their size delta.
    bool Controls(Axis axis) const { return controls_[axis]; }
    void SetControls(Axis axis, bool controls) { Change(controls_[axis], controls); }
    // Makes every child flexible; one whose size isn't controlled is aligned in its larger cell.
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

// Children in equal cells, from left to right and then down.
class Grid final : public LayoutGroup {
public:
    Vec2 Cell() const { return cell_; }
    void SetCell(Vec2 cell) { Change(cell_, cell); }
    Vec2 Gap() const { return gap_; }
    void SetGap(Vec2 gap) { Change(gap_, gap); }
    // 0: as many as fit.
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
