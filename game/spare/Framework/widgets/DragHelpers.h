#pragma once

// Small interface components for dragging.

#include "engine/ui/pointers/PointerEvent.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class ScrollView;

// Passes drags on to a scroll view, for items that would otherwise block them.
class KeshDragScrollRect : public BaseObject,
                           public AboutToDragHandler,
                           public BeginDragHandler,
                           public DragHandler,
                           public EndDragHandler {
public:
    // The scroll view that receives the drags. The default is the nearest one above, which is searched again whenever this item is enabled.
    Ref<ScrollView> scrollView;
    void FindScrollView();

    void OnEnabled() override;
    void OnAboutToDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    static void Describe(Fields<KeshDragScrollRect>& f);

protected:
    void OnStart() override { FindScrollView(); }

private:
    bool isFound_ = false;
};

// Lets the player drag its object within a rectangle of local positions.
class DragUIController : public Component, public DragHandler {
public:
    Vec2 min{-100}, max{100};
    // Pixels per unit of the parent.
    float parentZoom = 1;
    bool lockController = false;

    // The last movement in pixels.
    Vec2 Delta() const { return delta_; }
    Vec3 Position() const;

    void OnDrag(const PointerEvent& event) override;
    static void Describe(Fields<DragUIController>& f);

private:
    Vec2 delta_;
};

}  // namespace tallivar
