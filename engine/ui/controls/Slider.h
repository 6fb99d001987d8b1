// Controls with a handle that moves along a track, which is the handle's parent.
#pragma once

#include "engine/core/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace tallivar {

// The direction in which the handle moves when the value increases.
enum class SlideDirection { Right, Left, Up, Down };
template <>
inline constexpr EnumName EnumNames<SlideDirection>[] = {
    {SlideDirection::Right, "right"}, {SlideDirection::Left, "left"}, {SlideDirection::Up, "up"}, {SlideDirection::Down, "down"}};

// Base of sliders and scrollbars. A press beside the handle moves it there; a Move signal moves it by one step.
class SlidingControl : public Selectable, public DragHandler, public MoveHandler {
public:
    float Value() const { return value_; }
    void Set(float value);
    void SetQuietly(float value);
    Event<float> changed;

    SlideDirection Direction() const { return direction_; }
    void SetDirection(SlideDirection direction);
    Axis GetAxis() const { return direction_ <= SlideDirection::Left ? Horizontal : Vertical; }
    Ref<Rect> handle;

    // Where the value is in its range, as a fraction from 0 to 1.
    virtual float Share() const = 0;

    void OnEnabled() override;
    void OnDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnMove(const PointerEvent& event) override;
    static void Describe(Fields<SlidingControl>& f);

protected:
    virtual float Allowed(float value) const = 0;
    virtual float ValueAt(float share) const = 0;
    virtual float Step() const { return (ValueAt(1) - ValueAt(0)) * 0.1f; }
    // The length of the handle as a fraction of the track.
    virtual float HandleShare() const { return 0; }
    virtual const Rect& Track() const;
    virtual void Show();

    // Makes a rectangle reach from one fraction of its parent to another, measured in the control's direction.
    void Span(Rect& rect, float from, float to) const;
    // Updates the display after the range has changed, and limits the value to the new range.
    void Renew();

private:
    bool IsReversed() const { return direction_ == SlideDirection::Left || direction_ == SlideDirection::Down; }
    std::optional<float> ShareAt(Vec2 screenPoint) const;

    float value_ = 0;
    SlideDirection direction_ = SlideDirection::Right;
    float grip_ = 0;  // distance from the handle's reference point at which it was grabbed
};

// A control that selects a number within a range. The fill and the handle are positioned by their anchors.
class Slider final : public SlidingControl {
public:
    float Min() const { return min_; }
    float Max() const { return max_; }
    // Sets the limits of the value. A value outside the new range is corrected without an event.
    void SetRange(float min, float max);
    bool WholeNumbers() const { return wholeNumbers_; }
    void SetWholeNumbers(bool wholeNumbers);

    float Share() const override { return InverseLerp(min_, max_, Value()); }
    Ref<Rect> fill;

    static void Describe(Fields<Slider>& f);

private:
    float Allowed(float value) const override;
    float ValueAt(float share) const override { return Lerp(min_, max_, share); }
    float Step() const override { return wholeNumbers_ ? 1 : SlidingControl::Step(); }
    const Rect& Track() const override;
    void Show() override;

    float min_ = 0, max_ = 1;
    bool wholeNumbers_ = false;
};

// A control that shows and changes which part of a longer content is visible. Its value is from 0 to 1, and the handle's length shows the
// size of the visible part.
class Scrollbar final : public SlidingControl {
public:
    float HandleSize() const { return handleSize_; }
    void SetHandleSize(float share);

    float Share() const override { return Value(); }

    static void Describe(Fields<Scrollbar>& f);

private:
    float Allowed(float value) const override { return Clamp01(value); }
    float ValueAt(float share) const override { return share; }
    float HandleShare() const override { return handleSize_; }

    float handleSize_ = 0.2f;
};

}  // namespace tallivar
