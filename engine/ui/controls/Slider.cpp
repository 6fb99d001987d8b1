/*
 * Places a handle and a fill by their anchors and turns presses, drags and moves back into values.
 * Input ends in Set, which limits the value with Allowed, updates the display through Renew and
 * raises the event only if the limited value differs. Show converts a value to a position and
 * ShareAt does the reverse, so the two must be altered together. Slider and Scrollbar supply the
 * range and the conversions through virtual functions.
 */
#include "engine/ui/controls/Slider.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

// ---- The value

void SlidingControl::Set(float value) {
    const float before = value_;
    value_ = Allowed(value);
    Renew();
    if (value_ != before) changed.Raise(value_);
}

void SlidingControl::SetQuietly(float value) {
    // Stored without limiting, since Renew does that once the object is created: a value of 5 that
    // is set before a max of 10 survives.
    value_ = value;
    Renew();
}

void SlidingControl::SetDirection(SlideDirection direction) {
    direction_ = direction;
    Renew();
}

// Only once the object is active, because a template may set the value before the range.
void SlidingControl::Renew() {
    if (!IsCreated()) return;
    value_ = Allowed(value_);
    Show();
}

void SlidingControl::OnEnabled() {
    Selectable::OnEnabled();
    Renew();
}

void SlidingControl::Show() {
    // The handle can only travel over the part of the track that its length leaves free: with
    // share 0.5 and length 0.2 it reaches from 0.4 to 0.6.
    const float start = Share() * (1 - HandleShare());
    if (handle) Span(*handle, start, start + HandleShare());
}

void SlidingControl::Span(Rect& rect, float from, float to) const {
    Vec2 min = rect.AnchorMin(), max = rect.AnchorMax();
    min[GetAxis()] = IsReversed() ? 1 - to : from;
    max[GetAxis()] = IsReversed() ? 1 - from : to;
    rect.SetAnchors(min, max);
}

// ---- Pointer input

const Rect& SlidingControl::Track() const { return handle && handle->ParentRect() ? *handle->ParentRect() : GetRect(); }

std::optional<float> SlidingControl::ShareAt(Vec2 screenPoint) const {
    const Rect& track = Track();
    const std::optional<Vec2> local = track.FromScreen(screenPoint);
    if (!local || track.Size()[GetAxis()] <= 0 || HandleShare() >= 1) return std::nullopt;
    const float along = track.Box().ShareAt(*local)[GetAxis()];
    // The share that would centre the handle on the point: at 0.7 with length 0.2, (0.7 - 0.1) /
    // 0.8 = 0.75. Near the ends it can fall outside 0 to 1, and Set then limits the value.
    return ((IsReversed() ? 1 - along : along) - HandleShare() / 2) / (1 - HandleShare());
}

void SlidingControl::OnDown(const PointerEvent& event) {
    Selectable::OnDown(event);
    const std::optional<float> share = Accepts(event) && event.HasPointer() ? ShareAt(event.position) : std::nullopt;
    if (!share) return;

    // Only the position along the track counts, because a thin handle is hard to hit with a finger.
    const Area box = handle ? handle->ScreenBox() : Area();
    const float along = event.position[GetAxis()];
    const bool onHandle = handle && along >= box.min[GetAxis()] && along <= box.max[GetAxis()];
    // Grabbing at share 0.53 while the value's share is 0.5 stores 0.03. OnDrag subtracts it, so
    // the handle doesn't jump to the pointer.
    grip_ = onHandle ? *share - Share() : 0;
    if (!onHandle) Set(ValueAt(*share));
}

void SlidingControl::OnDrag(const PointerEvent& event) {
    if (const std::optional<float> share = Accepts(event) ? ShareAt(event.position) : std::nullopt) Set(ValueAt(*share - grip_));
}

void SlidingControl::OnMove(const PointerEvent& event) {
    const float along = event.direction[GetAxis()], across = event.direction[1 - GetAxis()];
    // For Left and Down, a negative "along" adds a step. An exact diagonal does nothing.
    if (IsUsable() && std::abs(along) > std::abs(across)) Set(value_ + ((along > 0) != IsReversed() ? Step() : -Step()));
}

void SlidingControl::Describe(Fields<SlidingControl>& f) {
    f.Base<Selectable>();
    f("value", &SlidingControl::Value, &SlidingControl::SetQuietly);
    f("direction", &SlidingControl::Direction, &SlidingControl::SetDirection);
    f("handle", &SlidingControl::handle);
    f("changed", &SlidingControl::changed);
    f.Operation("Set", &SlidingControl::Set);
}

// ---- Sliders

void Slider::SetRange(float min, float max) {
    min_ = min;
    max_ = max;
    Renew();
}

void Slider::SetWholeNumbers(bool wholeNumbers) {
    wholeNumbers_ = wholeNumbers;
    Renew();
}

// Rounding comes first, so the range has the last word: with max 2.5, 2.7 becomes 3 and then 2.5.
float Slider::Allowed(float value) const { return Clamp(wholeNumbers_ ? Round(value) : value, min_, max_); }

const Rect& Slider::Track() const { return !handle && fill && fill->ParentRect() ? *fill->ParentRect() : SlidingControl::Track(); }

void Slider::Show() {
    SlidingControl::Show();
    if (fill) Span(*fill, 0, Share());
}

void Slider::Describe(Fields<Slider>& f) {
    f("min", &Slider::Min, [](Slider& slider, float min) { slider.SetRange(min, slider.max_); });
    f("max", &Slider::Max, [](Slider& slider, float max) { slider.SetRange(slider.min_, max); });
    f("wholeNumbers", &Slider::WholeNumbers, &Slider::SetWholeNumbers);
    f("fill", &Slider::fill);
    f.Base<SlidingControl>();
}
REGISTER(Slider);

// ---- Scrollbars

void Scrollbar::SetHandleSize(float share) {
    // At 1 the handle fills the track and ShareAt returns nothing, so presses and drags leave the
    // value alone.
    handleSize_ = Clamp01(share);
    Renew();
}

void Scrollbar::Describe(Fields<Scrollbar>& f) {
    f.Base<SlidingControl>();
    f("handleSize", &Scrollbar::HandleSize, &Scrollbar::SetHandleSize);
}
REGISTER(Scrollbar);

}  // namespace tallivar
