/*
 * Moves a content rectangle behind a viewport and stores no scroll position of its own: LieAlong
 * measures both rectangles anew when one is needed. Drags, wheel, bars and setters move the
 * content at once. Once a frame, Advance measures the speed of a drag or else lets the content
 * glide and spring back, then compares the result with that of the last frame. Only a difference
 * updates the bars and raises changed.
 */
#include "engine/ui/controls/ScrollView.h"

#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/Roster.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/places/Layout.h"

namespace tallivar {
namespace {

constexpr Axis axes[] = {Horizontal, Vertical};

// Tolerance for rounding errors when comparing content and viewport.
constexpr float slack = 0.01f;
// The time in seconds in which the overshoot shrinks to a third. After 0.15 s less than a unit is left.
constexpr float springTime = 0.025f;
// The speed in units a second below which scrolling stops.
constexpr float restingSpeed = 4;
// How fast the velocity adapts to the dragging pointer, as a share per second.
constexpr float handFollowing = 20;
constexpr float shortestHandle = 0.08f;

// How far content moves beyond its end when it is dragged by this distance.
float Stretch(float pull, float viewSize) {
    // The result approaches half the viewport but doesn't reach it. In a viewport of 400, a pull
    // of 200 gives 100 and one of 600 gives 150.
    const float most = viewSize / 2;
    return most > 0 ? pull * most / (std::abs(pull) + most) : 0;
}

}  // namespace

// ---- The content's position

float ScrollView::Lie::Range() const { return size > viewSize + slack ? size - viewSize : 0; }

float ScrollView::Lie::Excess(float moved) const {
    const float offset = start + moved - viewStart, room = viewSize - size;
    // Content larger than the viewport may start between room and 0, smaller content between 0 and
    // room. With viewport 100 and content 300, the limits are -200 and 0, so an offset of -250
    // gives -50.
    const float excess = offset - Clamp(offset, std::min(0.f, room), std::max(0.f, room));
    return std::abs(excess) > slack ? excess : 0;
}

ScrollView::Lie ScrollView::LieAlong(Axis axis) const {
    Layout::UpdateNow();
    // Without content, the viewport stands in for it. The range is then 0, so SetPosition returns
    // before Move would use the content.
    const Area view = Viewport().Box(), box = content ? content->BoxIn(Viewport()) : view;
    return {view.min[axis], view.Size()[axis], box.min[axis], box.Size()[axis]};
}

Vec2 ScrollView::Range() const { return {LieAlong(Horizontal).Range(), LieAlong(Vertical).Range()}; }

float ScrollView::Position(Axis axis) const {
    const Lie lie = LieAlong(axis);
    if (lie.Range() == 0) return axis == Vertical ? 1 : 0;
    return (lie.viewStart - lie.start) / lie.Range();
}

void ScrollView::SetPosition(Vec2 position) {
    for (const Axis axis : axes) SetPosition(axis, position[axis]);
}

void ScrollView::SetPosition(Axis axis, float position) {
    const Lie lie = LieAlong(axis);
    if (lie.Range() == 0) return;
    const float distance = lie.viewStart - position * lie.Range() - lie.start;
    if (std::abs(distance) > slack) Move(axis, distance);
    velocity[axis] = 0;
}

void ScrollView::Move(Axis axis, float distance) {
    Vec2 place = content->AnchoredPosition();
    place[axis] += distance;
    content->SetAnchoredPosition(place);
}

// ---- Dragging and wheel

void ScrollView::OnAboutToDrag(const PointerEvent& event) {
    if (event.button == PointerButton::Left) StopMovement();
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (event.button != PointerButton::Left || !content) return;
    dragged_ = true;
    pointerAtGrip_ = Viewport().FromScreen(event.HasPointer() ? event.pressPosition : event.position).value_or(Vec2(0));
    contentAtGrip_ = lastPlace_ = content->AnchoredPosition();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    const std::optional<Vec2> pointer = Viewport().FromScreen(event.position);
    if (event.button != PointerButton::Left || !dragged_ || !content || !pointer) return;

    // Computed from the grip instead of the last event, so the resistance doesn't add up and the
    // content meets the pointer again when it is pulled back.
    const Vec2 wanted = contentAtGrip_ + *pointer - pointerAtGrip_;
    for (const Axis axis : axes) {
        if (!Yields(axis)) continue;
        const Lie lie = LieAlong(axis);
        const float distance = wanted[axis] - content->AnchoredPosition()[axis];
        const float excess = limits == ScrollLimits::None ? 0 : lie.Excess(distance);
        // Moves to the limit and then adds the softened excess. With Hard, the content ends at the
        // limit itself.
        Move(axis, distance - excess + (limits == ScrollLimits::Elastic ? Stretch(excess, lie.viewSize) : 0));
    }
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (event.button == PointerButton::Left) dragged_ = false;
}

void ScrollView::OnWheel(const PointerEvent& event) {
    if (!content) return;
    // Most wheels have only one direction, which must scroll horizontal lists too.
    const Vec2 notches = vertical ? event.wheel : Vec2(event.wheel.x - event.wheel.y, 0);
    for (const Axis axis : axes) {
        if (notches[axis] == 0 || !Yields(axis)) continue;
        const float distance = -notches[axis] * wheelStep;
        Move(axis, distance - (limits == ScrollLimits::None ? 0 : LieAlong(axis).Excess(distance)));
        velocity[axis] = 0;
    }
}

// ---- Update

void ScrollView::AdvanceAll(float seconds) {
    The<Roster<ScrollView>>().ForEach([&](ScrollView& view) { view.Advance(seconds); });
}

void ScrollView::Advance(float seconds) {
    if (!content || seconds <= 0) return;
    if (dragged_) {
        const Vec2 moved = content->AnchoredPosition() - std::exchange(lastPlace_, content->AnchoredPosition());
        // A step of 0.02 s takes over 0.4 of the newly measured speed, which evens out jerky input
        // before the content glides on.
        velocity = inertia ? Lerp(velocity, moved / seconds, seconds * handFollowing) : Vec2(0);
    } else {
        for (const Axis axis : axes) Glide(axis, seconds);
    }

    // Comparing sizes as well as starts also catches content or a viewport that was resized.
    // lastLie_ must be stored before ShowOn reads it.
    const std::array lie = {LieAlong(Horizontal), LieAlong(Vertical)};
    if (std::exchange(lastLie_, lie) == lie) return;
    ShowOn(horizontalBar, Horizontal);
    ShowOn(verticalBar, Vertical);
    changed.Raise(Position());
}

void ScrollView::Glide(Axis axis, float seconds) {
    float& speed = velocity[axis];
    if (!inertia || std::abs(speed) < restingSpeed || !Yields(axis)) speed = 0;
    // Not Yields, because content that fits but lies outside the viewport must still be brought
    // back below.
    if (!Scrolls(axis)) return;
    Move(axis, speed * seconds);
    // A power of the time makes the loss independent of the frame rate: two steps of 0.01 s slow
    // down as much as one of 0.02 s.
    speed *= std::pow(deceleration, seconds);

    const Lie lie = LieAlong(axis);
    const float excess = limits == ScrollLimits::None ? 0 : lie.Excess();
    if (excess == 0) return;
    const float kept = limits == ScrollLimits::Elastic ? std::exp(-seconds / springTime) : 0;
    // After 0.025 s, an elastic excess of 100 shrinks to about 37. Less than one unit ends the
    // movement, and what is left beyond half a viewport is cut to that at once.
    const float left = std::abs(excess * kept) < 1 ? 0 : Clamp(excess * kept, -lie.viewSize / 2, lie.viewSize / 2);
    Move(axis, left - excess);
    speed = left == 0 ? 0 : speed * kept;
}

// A bar with its own group is invisible while there is nothing to scroll.
void ScrollView::ShowOn(const Ref<Scrollbar>& bar, Axis axis) const {
    if (!bar) return;
    const Lie& lie = lastLie_[axis];
    // Shrinks the handle while the content is pulled beyond an end: a viewport of 100 over content
    // of 400 gives 0.25, and 0.2 at an excess of 20.
    const float seen = lie.Range() > 0 ? (lie.viewSize - std::abs(lie.Excess())) / lie.size : 1;
    bar->SetHandleSize(std::max(seen, shortestHandle));
    // Quietly, because the bar's changed event leads to SetPosition, which would stop the glide.
    bar->SetQuietly(Position(axis));
    if (Group* group = bar->Get<Group>()) group->SetAlpha(lie.Range() > 0 ? 1 : 0);
}

void ScrollView::OnEnabled() {
    GetRect();
    The<Roster<ScrollView>>().Add(*this);
    if (horizontalBar) horizontalBar->changed.Add(this, &ScrollView::FollowHorizontalBar);
    if (verticalBar) verticalBar->changed.Add(this, &ScrollView::FollowVerticalBar);
}

void ScrollView::OnDisabled() {
    The<Roster<ScrollView>>().Remove(*this);
    if (horizontalBar) horizontalBar->changed.RemoveAllOf(this);
    if (verticalBar) verticalBar->changed.RemoveAllOf(this);
    dragged_ = false;
    StopMovement();
}

void ScrollView::Describe(Fields<ScrollView>& f) {
    f("content", &ScrollView::content);
    f("viewport", &ScrollView::viewport);
    f("horizontal", &ScrollView::horizontal);
    f("vertical", &ScrollView::vertical);
    f("limits", &ScrollView::limits);
    f("wheelStep", &ScrollView::wheelStep);
    f("inertia", &ScrollView::inertia);
    f("deceleration", &ScrollView::deceleration);
    f("horizontalBar", &ScrollView::horizontalBar);
    f("verticalBar", &ScrollView::verticalBar);
    f("changed", &ScrollView::changed);
}
REGISTER(ScrollView);

}  // namespace tallivar
