// A scroll view that takes the focus as one element, and walks its entries by itself.
#pragma once

#include "engine/ui/controls/Selectable.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class ScrollActionForm;
class ScrollView;
class SlidingControl;

// It stands beside the ScrollView; the entries are those below the content that have a ScrollActionForm. A direction goes from entry
// to entry, and out of the view when there is none that way.
class ScrollRectForm : public Selectable, public IInputMove, public IEnterCurrent, public IGetRect, public IRayCheck, public ICheckDepth {
public:
    static void Describe(Fields<ScrollRectForm>& f);

    // How many entries before and after the current one a move looks at; below 1, all.
    int checkItemNum = 1;
    // The entry that it is on, or null.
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
    // True if it had an entry that is still there; otherwise it is on the first one now, if any.
    bool KeepOrTakeFirstItem();

private:
    void CollectItems(std::vector<ScrollActionForm*>& items) const;
    ScrollActionForm* ItemTowards(Vec2 move) const;

    Ref<ScrollActionForm> currentForm_;
};

// Also hands confirm and cancel on to the entry, and scrolls after it until the player scrolls by himself.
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

// For a ScrollRectOnCenter: confirm takes hold of the content, which directions then slide, until confirm or cancel lets go.
class ScrollRectCenterForm : public ScrollRectForm, public IInputAction1, public IInputAction2, public IExitCurrent {
public:
    static void Describe(Fields<ScrollRectCenterForm>& f);

    // What the hand points at, if not the viewport.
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
