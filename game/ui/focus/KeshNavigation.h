// Moves a hover state between objects of a scene by directions. It is independent of the interface's focus.
#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/Framework/boot/Singleton.h"
#include "game/Framework/components/BaseObject.h"
#include "game/common/geometry/KeshDirection.h"

namespace tallivar {

// An object that can be hovered while it is enabled. The hovered one is chosen by directions or by code, not by the pointer.
class KeshNavigationItem : public BaseObject {
public:
    // The axes on which a neighbour is searched if none is set. None means both. An explicit item neither searches nor is found by others.
    enum class Constraint { None, Vertical, Horizontal, Explicit };

    static void Describe(Fields<KeshNavigationItem>& f);

    Constraint constraint = Constraint::Explicit;
    int group = 0;
    Ref<KeshNavigationItem> left, right, up, down;
    // The neighbour that was set, if it is enabled. Otherwise the nearest item of the same group within 45 degrees of the direction, or
    // null.
    KeshNavigationItem* GetNeighbour(KeshDirection direction) const;

    void HoverThis();
    bool IsHover() const;
    // Raised when the item has gained or lost the hover state.
    Event<> OnNavigationChanged;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void OnHoverChangedHandle(bool justNow) {}

private:
    friend class KeshNavigationControl;

    KeshNavigationItem* Search(Vec3 localDirection) const;
};
ENUM_NAMES(KeshNavigationItem::Constraint, None, Vertical, Horizontal, Explicit);

// An item that can also be pressed. It updates its appearance whenever it is enabled.
class BaseNavItem : public KeshNavigationItem {
public:
    void PressDown() { OnPressDownHandle(); }
    void PressUp() { OnPressUpHandle(); }
    void UpdateHover() { OnHoverChangedHandle(false); }

    void OnEnabled() override;

protected:
    void OnStart() override { UpdateHover(); }
    virtual void OnPressDownHandle() {}
    virtual void OnPressUpHandle() {}
};

// Stores which KeshNavigationItem is hovered. Accessible as `Visitor::Navigation()`.
class KeshNavigationControl : public Singleton<KeshNavigationControl> {
public:
    KeshNavigationItem* CurrentHoverItem() const { return hovered_.Get(); }
    // Returns the component of this type on the object of `CurrentHoverItem`, or null.
    template <class T>
    T* GetHoverItem() const {
        return hovered_ ? hovered_->Get<T>() : nullptr;
    }
    // Makes this the hovered item. Null is ignored.
    void SetHover(KeshNavigationItem* item);
    void CleanHover();
    void Move(KeshDirection direction);
    // Moves the hover state to the neighbour in a direction. If several directions are set, the first one is used.
    void Move(bool left, bool right, bool up, bool down);
    // Raised when the hovered item changes. Setting a new one raises it twice, because `CurrentHoverItem` is null in between.
    Event<> OnNavigationChanged;

private:
    friend KeshNavigationItem;

    void HoverItemChanged(const Ref<KeshNavigationItem>& item);

    Ref<KeshNavigationItem> hovered_;
    std::vector<KeshNavigationItem*> enabledItems_;
};

}  // namespace tallivar
