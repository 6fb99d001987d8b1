#pragma once

#include <functional>

#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

class Label;

// A scroll view that glides after a drag until the nearest child of its content is in the middle. It doesn't use the limits of other scroll
// views, so that the first and the last child can get there too.
class ScrollRectOnCenter : public ScrollView {
public:
    using ScrollEvent = Event<const PointerEvent&>;

    ScrollRectOnCenter() { limits = ScrollLimits::None; }

    float speed = 10;  // in a frame of t seconds, the content covers speed * t of the remaining distance
    bool isDraging = false;
    int currentIndex = -1;  // the child that is moved to the middle
    ScrollEvent onDragBegin, onDraging, onDragEnd;

    // For code that moves the content. If an end of the content has passed the middle of the viewport by more than an eighth of the
    // viewport's size, moves the content back to that limit and returns true. After this call the view doesn't glide until a drag ends.
    bool CheckContentPos();
    // Sets `currentIndex` to the child nearest to the middle. The view then glides until that child is in the middle.
    void GetCurrentIndex();
    // Returns whether there is a child to move to the middle. If `currentIndex` is negative, it is set to the nearest one.
    bool CheckCurrentState();

    void OnEnabled() override;
    void OnFrame() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    static void Describe(Fields<ScrollRectOnCenter>& f);

    // The vector in the world from a child of the content to the middle of the viewport.
    Vec2 WayToCentre(const SceneObject& child) const;
    // 1 for each axis that can scroll, otherwise 0.
    Vec2 ScrollingAxes() const { return Vec2(horizontal, vertical); }

private:
    int ChildCount() const { return content ? content->GetObject().ChildCount() : 0; }
    void Shift(Vec2 distance);
};

// Draws the labels of a ScrollRectOnCenter as on a drum: the further from the middle, the smaller, paler and more tilted.
class ScrollRectOnCenterShow final : public Component {
public:
    float speed = 20;  // in a frame of t seconds, the content covers speed * t of its way to the middle; replaces the scroll view's speed
    int fontSize = 50;
    std::function<void(ScrollRectOnCenterShow&)> onShow;  // if set, called in each frame instead of drawing the labels as on a drum

    ScrollRectOnCenter* Scroll();
    void DefalutMoveChange();

    void OnFrame() override { onShow ? onShow(*this) : DefalutMoveChange(); }
    static void Describe(Fields<ScrollRectOnCenterShow>& f);
};

// Fades and tilts a label according to its distance from the chosen one, counted in items.
void ShowOnDrum(Label& label, float distance);

}  // namespace tallivar
