#pragma once

#include <map>
#include <vector>

#include "engine/core/curves/Curve.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

// Arranges its children in a line like a hand of cards. They can glide to their places and follow a curve, and a gap stays open for an item
// that is dragged over the line. The line's length is adjusted to its contents. Sizes are size deltas.
class GridTweener : public RectComponent {
public:
    // The line. The padding is that of the start and end of a row, then of a column
    Vec2 pivot{0.5f};  // the point of each child that is put on its place
    Vec4 padding;
    float spacing = 0;
    bool isReverse = false;  // starts from the right, or from the bottom

    bool hasTween = false;
    float speed = 5;  // the share of the distance moved per second

    // The curve, from one end of the parent to the other
    bool hasCurve = false;
    Curve curve;
    float intensity = 100;

    float sideSize = 20;  // how far above the line a dragged item still counts as over it

    void Reposition();

    // Dragging. DisposeItem opens a gap at the item's position, or closes it if the item isn't over the line. AddItemToChild makes the item
    // a child at its gap. The gap stays open until RemoveItem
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
    std::map<Ref<Rect>, int> gaps_;  // the index of the child that follows each gap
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
