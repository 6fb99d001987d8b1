// Scroll views that take the focus as one element and move through their entries themselves.
#pragma once

#include "engine/ui/controls/Selectable.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class ScrollActionForm;
class ScrollView;
class SlidingControl;

// Belongs on the object of the ScrollView. Its entries are the elements below the content that have a ScrollActionForm. Directions move
// from entry to entry, and leave the view if there is no further entry.
class ScrollRectForm : public Selectable, public IInputMove, public IEnterCurrent, public IGetRect, public IRayCheck, public ICheckDepth {
public:
    static void Describe(Fields<ScrollRectForm>& f);

    // The number of entries before and after the current one that a move considers. Below 1, all are considered.
    int checkItemNum = 1;
    // Returns the entry that the player has reached with keys or gamepad, which is the first one at the beginning. Null if there is none.
    Selectable* CurrentItem() const;

    bool InputMove(Vec2 move) override;
    void Enter() override { KeepOrTakeFirstItem(); }
    RectData GetRectData() const override;
    bool RayCheck(Vec2 point) const override;
    bool CheckDepth(int floor) const override;
    void OnDisabled() override;

protected:
    ScrollView& Scroll() const;
    virtual const Rect* FollowRect() const;
    // Returns true if the current entry still exists. Otherwise selects the first one, if any.
    bool KeepOrTakeFirstItem();

private:
    void CollectItems(std::vector<ScrollActionForm*>& items) const;
    ScrollActionForm* ItemTowards(Vec2 move) const;

    Ref<ScrollActionForm> currentForm_;
};

// A ScrollRectForm that also passes confirm and cancel to the current entry, and scrolls to it until the player scrolls the view.
class ScrollRectFollowForm : public ScrollRectForm, public IInputAction1, public IInputAction2, public IExitCurrent {
public:
    static void Describe(Fields<ScrollRectFollowForm>& f);

    float speed = 3;

    bool InputMove(Vec2 move) override;
    void InputAction1() override;
    bool InputAction2() override;
    void Enter() override;
    void Exit() override;
    void OnFrame() override;

private:
    void BeginFollowing();
    SlidingControl* AdjustedItem() const;

    bool follows_ = false;
};

// Lets keys and gamepad scroll a ScrollRectOnCenter. After confirm, directions move the content, until the next confirm or cancel.
class ScrollRectCenterForm : public ScrollRectForm, public IInputAction1, public IInputAction2, public IExitCurrent {
public:
    static void Describe(Fields<ScrollRectCenterForm>& f);

    // The rectangle that the paper hand points at while this view has the focus. By default the viewport.
    Ref<Rect> wireRect;

    bool InputMove(Vec2 move) override;
    bool FollowsHeldDirection() const override;
    void InputAction1() override;
    bool InputAction2() override;
    void Exit() override { InputAction2(); }

private:
    const Rect* FollowRect() const override { return wireRect.Get(); }
};

}  // namespace tallivar
