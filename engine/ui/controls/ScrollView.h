#pragma once

#include "engine/core/Event.h"
#include "engine/ui/places/Rect.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class Scrollbar;

// What happens when the content is dragged beyond its end. With Elastic, it follows the pointer with increasing resistance, up to half a
// viewport, and returns within 0.15 s.
enum class ScrollLimits { Elastic, Hard, None };
template <>
inline constexpr EnumName EnumNames<ScrollLimits>[] = {
    {ScrollLimits::Elastic, "elastic"}, {ScrollLimits::Hard, "hard"}, {ScrollLimits::None, "none"}};

// Scrolls its content behind a viewport by dragging, wheel and scrollbars. It uses unscaled time, because lists also move in windows that
// pause the game.
//
// On an axis where the content fits, changes, drags and the wheel are ignored, and the content stays wherever it is within the viewport.
// Content that is outside because a list has become shorter is moved back in.
class ScrollView : public RectComponent,
                   public AboutToDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public WheelHandler {
public:
    // What is scrolled, and the area through which it is visible. If no viewport is set, this object's rectangle is used.
    Ref<Rect> content, viewport;
    Rect& Viewport() const { return viewport ? *viewport : GetRect(); }
    bool horizontal = true, vertical = true;
    ScrollLimits limits = ScrollLimits::Elastic;
    float wheelStep = 90;
    // Scrollbars that move with the content, if there are any. They are connected when this component is enabled. The vertical bar's value
    // increases upwards.
    Ref<Scrollbar> horizontalBar, verticalBar;

    // The position of the content: x is 0 at the left and 1 at the right, y is 1 at the top and 0 at the bottom. Outside that range, the
    // content is pulled beyond an end. The position is always up to date, even right after the content was resized. Setting it stops the
    // movement on that axis.
    Vec2 Position() const { return {Position(Horizontal), Position(Vertical)}; }
    float Position(Axis axis) const;
    void SetPosition(Vec2 position);
    void SetPosition(Axis axis, float position);
    // The distance in canvas units by which the content can be scrolled: its size minus that of the viewport, at least 0.
    Vec2 Range() const;

    // The speed of the content in canvas units a second. With "inertia" it glides on after a drag, and "deceleration" is the share of the
    // speed that is left after each second.
    Vec2 velocity{0};
    bool inertia = true;
    float deceleration = 0.135f;
    void StopMovement() { velocity = Vec2(0); }

    // Raised with the new Position(), a fraction from 0 to 1 on each axis, when the content has moved for whatever reason. Raised at most
    // once a frame, when the engine updates all scroll views, and never inside a setter.
    Event<Vec2> changed;

    // Moves the content of all scroll views. Called by the engine once a frame.
    static void AdvanceAll(float seconds);

    // A subclass that overrides one of these functions must call that of this class too.
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAboutToDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;
    static void Describe(Fields<ScrollView>& f);

private:
    // The ranges of viewport and content along one axis, in the viewport's space.
    struct Lie {
        float viewStart, viewSize, start, size;

        float Range() const;
        // How far the content would be outside its limits after moving it by this distance.
        float Excess(float moved = 0) const;
        bool operator==(const Lie&) const = default;
    };

    Lie LieAlong(Axis axis) const;
    bool Scrolls(Axis axis) const { return axis == Horizontal ? horizontal : vertical; }
    bool Yields(Axis axis) const { return Scrolls(axis) && (limits == ScrollLimits::None || LieAlong(axis).Range() > 0); }
    void Move(Axis axis, float distance);

    void Advance(float seconds);
    void Glide(Axis axis, float seconds);
    void ShowOn(const Ref<Scrollbar>& bar, Axis axis) const;
    void FollowHorizontalBar(float value) { SetPosition(Horizontal, value); }
    void FollowVerticalBar(float value) { SetPosition(Vertical, value); }

    bool dragged_ = false;
    Vec2 pointerAtGrip_, contentAtGrip_;
    Vec2 lastPlace_;
    std::array<Lie, 2> lastLie_{};
};

}  // namespace tallivar
