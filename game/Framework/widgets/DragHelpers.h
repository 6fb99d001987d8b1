#pragma once

// Small components of the interface that do one thing with a drag.

#include "engine/ui/pointers/PointerEvent.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

class ScrollView;

// Hands drags on to a scroll view, for an item that would otherwise keep them to itself.
class KeshDragScrollRect : public BaseObject,
                           public AboutToDragHandler,
                           public BeginDragHandler,
                           public DragHandler,
                           public EndDragHandler {
public:
    // Unless another is named it is the nearest above, which is sought anew whenever the item is enabled.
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

// Lets its object be dragged about within a rectangle of local positions.
class DragUIController : public Component, public DragHandler {
public:
    Vec2 min{-100}, max{100};
    // Pixels for each of the parent's units.
    float parentZoom = 1;
    bool lockController = false;

    // The last move, in pixels.
    Vec2 Delta() const { return delta_; }
    Vec3 Position() const;

    void OnDrag(const PointerEvent& event) override;
    static void Describe(Fields<DragUIController>& f);

private:
    Vec2 delta_;
};

}  // namespace tallivar
