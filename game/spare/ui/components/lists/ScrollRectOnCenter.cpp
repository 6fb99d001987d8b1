/*
 * Each frame moves the content by a share of the distance between the child at `currentIndex` and
 * the middle of the viewport. A drag suspends this through `isDraging`, and its end chooses the
 * nearest child again. The glide and the limit on dragging both move the content through `Shift`,
 * in world units and only along axes that can scroll. The second component sets the scroll view's
 * speed and derives the look of the labels from the same distance.
 */
#include "game/spare/ui/components/lists/ScrollRectOnCenter.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/time/Time.h"
#include "engine/ui/drawing/Label.h"

namespace tallivar {

// ---- Scrolling

void ScrollRectOnCenter::Describe(Fields<ScrollRectOnCenter>& f) {
    f.Base<ScrollView>();
    f("speed", &ScrollRectOnCenter::speed);
    f("onDragBegin", &ScrollRectOnCenter::onDragBegin);
    f("onDraging", &ScrollRectOnCenter::onDraging);
    f("onDragEnd", &ScrollRectOnCenter::onDragEnd);
}
REGISTER(ScrollRectOnCenter);

void ScrollRectOnCenter::OnEnabled() {
    ScrollView::OnEnabled();
    currentIndex = -1;
    isDraging = false;
}

void ScrollRectOnCenter::OnFrame() {
    if (isDraging || !CheckCurrentState()) return;
    // With speed 10, a frame of 0.02 s covers 0.2 of what is left, so the glide slows down towards
    // the end. The clamp keeps a long frame from overshooting: 0.2 s would otherwise give a factor
    // of 2.
    Shift(WayToCentre(content->GetObject().ChildAt(currentIndex)) * Clamp01(Time::Delta() * speed));
}

void ScrollRectOnCenter::OnBeginDrag(const PointerEvent& event) {
    ScrollView::OnBeginDrag(event);
    isDraging = true;
    onDragBegin.Raise(event);
}

void ScrollRectOnCenter::OnDrag(const PointerEvent& event) {
    ScrollView::OnDrag(event);
    // Follows the base class, so that the limit applies to the result of this event and handlers
    // of `onDraging` see the corrected position.
    CheckContentPos();
    onDraging.Raise(event);
}

void ScrollRectOnCenter::OnEndDrag(const PointerEvent& event) {
    ScrollView::OnEndDrag(event);
    isDraging = false;
    // Chosen before the event is raised, so that handlers can already read the new `currentIndex`.
    GetCurrentIndex();
    onDragEnd.Raise(event);
}

bool ScrollRectOnCenter::CheckContentPos() {
    isDraging = true;
    if (!content) return false;
    const Area box = content->ScreenBox(), view = Viewport().ScreenBox();
    const Vec2 allowance = view.Size() / 8.f;
    // For a viewport from 0 to 800 the limits are 500 and 300. Content that starts at 550 gives
    // -50, content that ends at 250 gives +50, and anything between gives 0.
    const Vec2 back = glm::min(view.Centre() + allowance - box.min, 0.f) + glm::max(view.Centre() - allowance - box.max, 0.f);
    Shift(back);
    return back * ScrollingAxes() != Vec2(0);
}

void ScrollRectOnCenter::GetCurrentIndex() {
    if (ChildCount() == 0) return;
    const std::span<SceneObject* const> children = content->GetObject().Children();
    const auto distance = [this](const SceneObject* child) { return SquaredLength(WayToCentre(*child)); };
    // Of several children at the same distance, the first wins.
    currentIndex = static_cast<int>(std::ranges::min_element(children, {}, distance) - children.begin());
}

bool ScrollRectOnCenter::CheckCurrentState() {
    if (currentIndex < 0) GetCurrentIndex();
    // Children may have been removed since the index was chosen. With none left it becomes -1,
    // which starts a new search as soon as there are children.
    currentIndex = std::min(currentIndex, ChildCount() - 1);
    return currentIndex >= 0;
}

Vec2 ScrollRectOnCenter::WayToCentre(const SceneObject& child) const {
    const Rect* rect = Rect::Of(&child);
    return Viewport().ScreenBox().Centre() - (rect ? rect->ScreenBox().Centre() : Vec2(child.Position()));
}

void ScrollRectOnCenter::Shift(Vec2 distance) {
    SceneObject& moved = content->GetObject();
    if (const Vec2 shift = distance * ScrollingAxes(); !Equal(shift, Vec2(0))) moved.SetPosition(moved.Position() + Vec3(shift, 0));
}

// ---- Drawing labels as on a drum

void ScrollRectOnCenterShow::Describe(Fields<ScrollRectOnCenterShow>& f) {
    f("speed", &ScrollRectOnCenterShow::speed);
    f("fontSize", &ScrollRectOnCenterShow::fontSize);
}
REGISTER(ScrollRectOnCenterShow);

ScrollRectOnCenter* ScrollRectOnCenterShow::Scroll() {
    ScrollRectOnCenter* scroll = Get<ScrollRectOnCenter>();
    if (scroll) scroll->speed = speed;
    return scroll;
}

void ScrollRectOnCenterShow::DefalutMoveChange() {
    const ScrollRectOnCenter* scroll = Scroll();
    if (!scroll || !scroll->content) return;
    for (const SceneObject* child : scroll->content->GetObject().Children()) {
        const Rect* rect = Rect::Of(child);
        Label* label = child->InChildren<Label>();
        if (!rect || !label) continue;
        // The rotation is left out, because the child may be the label that is tilted here.
        const Vec2 itemSize = glm::max(rect->Size() * Vec2(child->Scale()), 1.f);
        const float distance = glm::dot(glm::abs(scroll->WayToCentre(*child)) / itemSize, scroll->ScrollingAxes());
        // Only whole items count: at size 50, a distance of 1.5 gives 50 * 9 / 10 = 45. From ten
        // items on the product is no longer positive, hence the minimum of 1.
        label->SetSize(std::max(fontSize * (10 - static_cast<int>(distance)) / 10, 1));
        ShowOnDrum(*label, distance);
    }
}

void ShowOnDrum(Label& label, float distance) {
    label.SetColour(Colour::black.WithAlpha(1 - 0.1f * distance));
    // The angle approaches 90 degrees without reaching it: 45 at one item, 67.5 at three.
    label.GetObject().SetLocalAngles({distance * 90 / (distance + 1), 0, 0});
}

}  // namespace tallivar
