#pragma once

#include <array>
#include <optional>
#include <vector>

#include "engine/core/scene/SceneObject.h"
#include "engine/render/Area.h"
#include "engine/ui/places/Anchors.h"
#include "engine/ui/places/LayoutSizes.h"

namespace tallivar {

class Canvas;
class ClipRect;
class FitContent;
class Graphic;
class Group;
class LayoutElement;
class LayoutGroup;
class Outline;

// A component that is notified when its object's rectangle changes its size, inside the call that changed it.
class SizeListener {
public:
    virtual void OnResized() = 0;

protected:
    ~SizeListener() = default;
};

// The rectangle of an interface object; y points up. With P as the parent's size, or 0 if the parent has no rectangle:
//
//     size  = size delta + P · (anchor max − anchor min)
//     pivot = parent's lower left + P · (anchor min + (anchor max − anchor min) · pivot) + anchored position
//
// Rotation and scale are the object's. Setting the object's local or world position changes the anchored position. World x and y are
// screen pixels from the lower left. All values are up to date right after any change.
class Rect final : public Component, public PositionKeeper, public TreeListener {
public:
    // The object's rectangle, or null. Faster than Get<Rect>().
    static Rect* Of(const SceneObject* object) {
        PositionKeeper* keeper = object ? object->GetPositionKeeper() : nullptr;
        return keeper && typeid(*keeper) == typeid(Rect) ? static_cast<Rect*>(keeper) : nullptr;
    }
    Rect* ParentRect() const { return Of(GetObject().Parent()); }

    // The values from which the rectangle is calculated. Changing the anchors or the pivot keeps the other values, so the rectangle moves.
    Vec2 AnchorMin() const { return anchorMin_; }
    Vec2 AnchorMax() const { return anchorMax_; }
    Vec2 Pivot() const { return pivot_; }
    Vec2 AnchoredPosition() const { return position_; }
    Vec2 SizeDelta() const { return sizeDelta_; }
    void SetAnchors(Vec2 min, Vec2 max);
    void SetAnchorMin(Vec2 min) { SetAnchors(min, anchorMax_); }
    void SetAnchorMax(Vec2 max) { SetAnchors(anchorMin_, max); }
    void SetPivot(Vec2 pivot);
    void SetAnchoredPosition(Vec2 position);
    void SetSizeDelta(Vec2 sizeDelta);

    // The resulting size, and the distances of the corners from their anchors. Setting a size keeps the anchors. Setting one distance keeps
    // the other.
    Vec2 Size() const { return size_; }
    float Width() const { return size_.x; }
    float Height() const { return size_.y; }
    void SetSize(Vec2 size) { SetSizeDelta(size - AnchorSpan()); }
    void SetSize(Axis axis, float size);
    Vec2 OffsetMin() const { return position_ - sizeDelta_ * pivot_; }
    Vec2 OffsetMax() const { return position_ + sizeDelta_ * (1.f - pivot_); }
    void SetOffsets(Vec2 min, Vec2 max);
    void SetOffsetMin(Vec2 min) { SetOffsets(min, OffsetMax()); }
    // Makes the rectangle cover its parent exactly.
    void Stretch();

    // The rectangle's area: in its own space, whose origin is the pivot, in the space of another rectangle, and on the screen. Corners are
    // in the order lower left, upper left, upper right, lower right.
    Area Box() const { return {-size_ * pivot_, size_ * (1.f - pivot_)}; }
    Area BoxIn(const Rect& other) const;
    Area ScreenBox() const;
    std::array<Vec3, 4> WorldCorners() const;
    // Converts a point on the screen to the rectangle's own space. Empty while the rectangle is scaled or rotated so that only a line is
    // visible.
    std::optional<Vec2> FromScreen(Vec2 point) const;
    bool ContainsScreenPoint(Vec2 point) const;

    // The enabled components on the same object. They register themselves, so that code that walks the tree doesn't have to search.
    struct Beside {
        std::vector<Graphic*> graphics;
        Outline* outline = nullptr;
        Canvas* canvas = nullptr;
        Group* group = nullptr;
        ClipRect* clip = nullptr;
        LayoutGroup* layout = nullptr;
        LayoutElement* element = nullptr;
        FitContent* fit = nullptr;
    };
    Beside beside;

    void OnAttached() override;
    Vec3 KeptPosition() const override;
    void OnPositionWritten(Vec3 local) override;
    void OnNewParent() override { Renew(); }
    void OnChildrenChanged() override;
    static void Describe(Fields<Rect>& f);

private:
    friend class Layout;
    friend class LayoutGroup;

    Vec2 AnchorSpan() const;
    void TakeAnchors(const Anchors& anchors);
    // Set the size or place without marking the layout as changed. Only the layout itself uses them.
    void Drive(Axis axis, float size);
    void Drive(Axis axis, float size, float fromEdge);
    void Renew(bool byLayout = false);

    Vec2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f}, position_{0}, sizeDelta_{100};
    float z_ = 0;
    bool pivotIsChosen_ = false;
    Vec2 size_{100};

    // The sizes that the object needs on each axis, as the last layout has measured them.
    std::array<LayoutSizes, 2> wanted_;
    bool waitsForLayout_ = false;
    int layoutRounds_ = 0;
};

// A component that needs a rectangle on its object, and adds one if there is none.
class RectComponent : public Component {
public:
    Rect& GetRect() const {
        Rect* rect = Rect::Of(&GetObject());
        return rect ? *rect : GetObject().Add<Rect>();
    }

protected:
    // Requests a new layout. Call it when the sizes that this component reports, or its way of arranging others, have changed.
    void AskForLayout() const;
    template <class T>
    void Change(T& countsForLayout, const T& value) {
        if (std::exchange(countsForLayout, value) != value) AskForLayout();
    }

    // Add this component to Rect::beside of its object, where layout and drawing find it, or remove it. Subclasses call them in OnEnabled
    // and OnDisabled.
    template <class T>
    void Enter(T* Rect::Beside::*entry) {
        GetRect().beside.*entry = static_cast<T*>(this);
    }
    template <class T>
    void Leave(T* Rect::Beside::*entry) {
        Rect* rect = Rect::Of(&GetObject());
        if (rect && rect->beside.*entry == this) rect->beside.*entry = nullptr;
    }
};

}  // namespace tallivar
