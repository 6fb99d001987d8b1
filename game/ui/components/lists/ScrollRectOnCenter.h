#pragma once

#include <functional>

#include "engine/ui/controls/ScrollView.h"

namespace tallivar {

class Label;

// A scroll view that, once let go, glides until the nearest child of its content stands in the middle. It keeps its own limits.
class ScrollRectOnCenter : public ScrollView {
public:
    using ScrollEvent = Event<const PointerEvent&>;

    ScrollRectOnCenter() { limits = ScrollLimits::None; }

    float speed = 10;  // shares of the way a second
    bool isDraging = false;
    int currentIndex = -1;  // the child it glides to
    ScrollEvent onDragBegin, onDraging, onDragEnd;

    // For code that moves the content: neither end may pass the middle by more than an eighth of the viewport. Answers whether it had to
    // push back. The gliding rests from here until a drag ends.
    bool CheckContentPos();
    // Chooses the child that is nearest the middle.
    void GetCurrentIndex();
    // Whether there is a child to glide to.
    bool CheckCurrentState();

    void OnEnabled() override;
    void OnFrame() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    static void Describe(Fields<ScrollRectOnCenter>& f);

    // In the world, from a child of the content to the middle of the viewport.
    Vec2 WayToCentre(const SceneObject& child) const;
    // 1 for each axis that scrolls.
    Vec2 ScrollingAxes() const { return Vec2(horizontal, vertical); }

private:
    int ChildCount() const { return content ? content->GetObject().ChildCount() : 0; }
    void Shift(Vec2 distance);
};

// Lets the labels of such a view look like a drum: the further from the middle, the smaller, paler and more tilted.
class ScrollRectOnCenterShow final : public Component {
public:
    float speed = 20;  // handed on to the view
    int fontSize = 50;
    std::function<void(ScrollRectOnCenterShow&)> onShow;  // takes the place of the drum

    ScrollRectOnCenter* Scroll();
    void DefalutMoveChange();

    void OnFrame() override { onShow ? onShow(*this) : DefalutMoveChange(); }
    static void Describe(Fields<ScrollRectOnCenterShow>& f);
};

// Pales and tilts a label that is so many items away from the chosen one.
void ShowOnDrum(Label& label, float distance);

}  // namespace tallivar
