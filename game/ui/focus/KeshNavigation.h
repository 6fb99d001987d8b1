// A hover that directions move between things in a scene. It has nothing to do with the interface's focus.
#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/Framework/boot/Singleton.h"
#include "game/Framework/components/BaseObject.h"
#include "game/common/geometry/KeshDirection.h"

namespace tallivar {

// Something that can be hovered while it is enabled.
class KeshNavigationItem : public BaseObject {
public:
    // The axis along which it looks for others when it names no neighbour there. An explicit one neither looks nor is found.
    enum class Constraint { None, Vertical, Horizontal, Explicit };

    static void Describe(Fields<KeshNavigationItem>& f);

    Constraint constraint = Constraint::Explicit;
    int group = 0;
    Ref<KeshNavigationItem> left, right, up, down;
    // The named neighbour if it is enabled, else the best placed of its group within 45 degrees; null if there is none.
    KeshNavigationItem* GetNeighbour(KeshDirection direction) const;

    void HoverThis();
    bool IsHover() const;
    // It has gained or lost the hover.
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

// One that can also be pressed, and that shows its state whenever it appears.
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

// Holds the hover: `Visitor::Navigation()`.
class KeshNavigationControl : public Singleton<KeshNavigationControl> {
public:
    KeshNavigationItem* CurrentHoverItem() const { return hovered_.Get(); }
    // The component of that kind beside the hovered item, or null.
    template <class T>
    T* GetHoverItem() const {
        return hovered_ ? hovered_->Get<T>() : nullptr;
    }
    // Null is ignored.
    void SetHover(KeshNavigationItem* item);
    void CleanHover();
    void Move(KeshDirection direction);
    // The first of these that is set decides.
    void Move(bool left, bool right, bool up, bool down);
    // Raised once for the item that loses the hover and once for the one that gains it.
    Event<> OnNavigationChanged;

private:
    friend KeshNavigationItem;

    void HoverItemChanged(const Ref<KeshNavigationItem>& item);

    Ref<KeshNavigationItem> hovered_;
    std::vector<KeshNavigationItem*> enabledItems_;
};

}  // namespace tallivar
