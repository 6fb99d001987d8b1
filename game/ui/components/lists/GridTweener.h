#pragma once

#include <map>
#include <vector>

#include "engine/core/curves/Curve.h"
#include "engine/ui/places/Rect.h"

namespace tallivar {

// A hand of cards: lines its children up, lets them glide to their places, may bend the line, and keeps a gap open for whatever is
// dragged over it. It takes the length that all this needs. Sizes are size deltas.
class GridTweener : public RectComponent {
public:
    // The line. The padding is start and end of a row, then of a column
    Vec2 pivot{0.5f};  // the point of each child that lies on its place
    Vec4 padding;
    float spacing = 0;
    bool isReverse = false;  // from the right, or from the bottom

    bool hasTween = false;
    float speed = 5;  // shares of the way a second

    // The bend, from one end of the parent to the other
    bool hasCurve = false;
    Curve curve;
    float intensity = 100;

    float sideSize = 20;  // how much higher than the line it catches what is dragged

    void Reposition();

    // Dragging. DisposeItem opens the gap where the item is, or closes it; AddItemToChild drops the item into its gap, which stays
    // open until RemoveItem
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
    std::map<Ref<Rect>, int> gaps_;  // the index of the child before which each lies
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
