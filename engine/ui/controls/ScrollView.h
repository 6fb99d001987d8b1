#pragma once

#include "engine/core/Event.h"
#include "engine/ui/places/Rect.h"
#include "engine/ui/pointers/PointerEvent.h"

namespace tallivar {

class Scrollbar;

// What happens at the ends. An elastic list follows the pointer ever less, at most half a viewport, and is back in 0.15 s.
enum class ScrollLimits { Elastic, Hard, None };
template <>
inline constexpr EnumName EnumNames<ScrollLimits>[] = {
    {ScrollLimits::Elastic, "elastic"}, {ScrollLimits::Hard, "hard"}, {ScrollLimits::None, "none"}};

// Moves its content behind a viewport by drag, wheel and scrollbars. It runs on unscaled time, because lists move in pausing windows.
//
// An axis on which the content fits ignores writes, drags and the wheel, and lets the content rest wherever it lies inside the viewport;
// what a shrunken list left outside is pulled in.
class ScrollView : public RectComponent,
                   public AboutToDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public WheelHandler {
public:
    // Without a viewport its own rectangle serves.
    Ref<Rect> content, viewport;
    Rect& Viewport() const { return viewport ? *viewport : GetRect(); }
    bool horizontal = true, vertical = true;
    ScrollLimits limits = ScrollLimits::Elastic;
    float wheelStep = 90;
    // Tied when the view is enabled. The vertical one grows upwards.
    Ref<Scrollbar> horizontalBar, verticalBar;

    // x: 0 left, 1 right; y: 1 top, 0 bottom; beyond those while it is pulled over an end. Exact at once, also right after the content
    // was resized. Writing it stops the motion on that axis.
    Vec2 Position() const { return {Position(Horizontal), Position(Vertical)}; }
    float Position(Axis axis) const;
    void SetPosition(Vec2 position);
    void SetPosition(Axis axis, float position);
    // Content minus viewport, at least 0.
    Vec2 Range() const;

    // Units a second. After a drag it glides on, and keeps this share of its velocity each second.
    Vec2 velocity{0};
    bool inertia = true;
    float deceleration = 0.135f;
    void StopMovement() { velocity = Vec2(0); }
    bool IsDragged() const { return dragged_; }

    // With the position: once a frame in the scrolling step, never inside a setter, whatever moved or resized the content.
    Event<Vec2> changed;

    // The engine calls this once a frame.
    static void AdvanceAll(float seconds);

    // A subclass that overrides one of these calls it too.
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAboutToDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;
    static void Describe(Fields<ScrollView>& f);

private:
    // Viewport and content along one axis, in the viewport's space.
    struct Lie {
        float viewStart, viewSize, start, size;

        float Range() const;
        // How far the content would have to go back if it were moved by so much.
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
