#pragma once

#include <map>
#include <vector>

#include "engine/core/curves/Curve.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

// Arranges its children in a row or a column, like a hand of cards. They can glide to their places and follow a curve, and a gap stays open
// for an item that is dragged over them. The object's length is adjusted to its contents, so it mustn't be stretched between its anchors.
class GridTweener : public RectComponent {
public:
    // The arrangement. `padding` is the space before the first and after the last child: x and y in a row, z and w in a column
    Vec2 pivot{0.5f};  // the point of each child that is put on its place
    Vec4 padding;
    float spacing = 0;
    bool isReverse = false;  // whether the first child is at the right end of the row, or at the bottom of the column

    bool hasTween = false;
    float speed = 5;  // in a frame of t seconds, a child covers speed * t of the remaining distance

    // A curve that moves the children out of the line. It runs from one end of the parent to the other, and is multiplied by `intensity`
    bool hasCurve = false;
    Curve curve;
    float intensity = 100;

    float sideSize = 20;  // added to this object's height for the area in which a dragged item counts as over the children

    void Reposition();

    // Dragging. `DisposeItem` opens a gap between the children at the item's position, or closes it if the item isn't over them.
    // `AddItemToChild` makes the item a child at its gap. The gap stays open until `RemoveItem`
    bool CheckItemIn(const Rect& item) const;
    void DisposeItem(Rect& item);
    bool AddItemToChild(Rect& item);
    void AddItem(Rect& item, int index);
    void RemoveItem(Rect& item) { gaps_.erase(item); }
    std::vector<Ref<Rect>> GetIndexItem(int index) const;

    void OnFrame() override { Reposition(); }
    static void Describe(Fields<GridTweener>& f);

protected:
    explicit GridTweener(Axis along) : along_(along) {}

private:
    template <class Visit>
    float WalkLine(Visit visit) const;
    float Direction() const { return isReverse == (along_ == Vertical) ? 1 : -1; }
    Vec2 PlaceAt(float distance) const;
    void MoveChild(Rect& child, Vec2 place) const;

    Axis along_;
    std::map<Ref<Rect>, int> gaps_;  // for each dragged item with a gap, the index of the child that follows the gap
};

class HorizontalGridTweener final : public GridTweener {
public:
    HorizontalGridTweener() : GridTweener(Horizontal) {}
};

class VerticalGridTweener final : public GridTweener {
public:
    VerticalGridTweener() : GridTweener(Vertical) {}
};

}  // namespace tallivar
