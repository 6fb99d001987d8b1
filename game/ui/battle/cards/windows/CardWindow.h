#pragma once

#include <functional>

#include "game/Framework/screens/IUIInputControl.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/ticks/IUpdateable.h"
#include "game/ui/battle/cards/windows/CardInfoHold.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/focus/screens/UIInputPolicy.h"

namespace tallivar {

class ComEnhanceDes;
class OwnedModules;
class VSShopController;

// Base of the shop and the reward windows. They pause the run, show cards above the hero's own modules, and control the focus themselves. A
// subclass defines the elements that can have the focus. This class does the same for the overlay in which owned modules are sold or
// replaced, and shows the cards' extra information.
//
// If a window is opened again while it is closing, OnClosed isn't called. So subclasses must use `OnOpeningEnded` instead.
class CardWindow : public KeshExtendWindow<>, public IUIInputControl, public IUpdateable, public UIInputPolicy {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

    bool AllowCancel() const override { return false; }
    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleConfirm() override;
    bool KeysFollowMouse() const override { return true; }
    void HandleUpdate(float deltaTime) final;

protected:
    virtual void OnOpening(const UIParam& param) = 0;
    // Called once at the end of each opening: after the window's closing motion, or when the window is opened again before that has ended.
    virtual void OnOpeningEnded() = 0;
    // Called in every frame while the window is open. The window is in charge if it is the topmost one, not counting floating tips.
    virtual void OnWindowFrame(bool isInCharge) = 0;
    // Whether nothing has the focus until the player's first move.
    virtual bool WaitsForFirstMove() const = 0;
    // Returns the elements that can have the focus while the overlay with the hero's modules is closed.
    virtual FocusPage BasePage() const = 0;
    // The object that tells the player how to see a card's extra information. It is shown if the focused or hovered card has any, and for
    // fingers if any offer has some.
    virtual SceneObject* LookHint() const = 0;
    virtual bool OffersSmallPrint() const = 0;

    void OnInitialize() override;
    void OnShowing(const UIParam& param) final;
    void OnShowed() override;
    void OnClosing() override;
    void OnClosed() final { EndOpening(); }
    void OnDestroy() override { EndOpening(); }

    // The run's shop, or null outside a run.
    static VSShopController* Shop();
    OwnedModules& Owned() const { return *owned_; }

    FocusPage Page() const;
    void ClearOwnFocus() const;
    // Sets the focus if it isn't on any element that can have it, unless the player points with mouse or finger.
    void EnsureFocus();
    // Leaves the comparison for the choice of a module, or else closes the overlay: one step for each press of cancel.
    void StepBackInOverlay();
    // The focused or hovered card of this window, or null. Hovering only applies while the player uses keyboard and mouse, and not while
    // the mouse rests, because the pointer is invisible then.
    ComEnhanceDes* FocusedCard() const;
    ComEnhanceDes* HoveredCard() const;
    // Moves the focus, if this window has it, to the card that keys use now because the mouse is over it. Null is ignored.
    void ShowUsed(const Component* card) const;

    bool awaitsFirstMove_ = false;

private:
    void EndOpening();
    void OnOverlayChanged();
    Selectable* EntryBelowOverlay(const FocusPage& page);
    bool ShowsFocus() const;
    ComEnhanceDes* CardAt(const SceneObject* object) const;
    ComEnhanceDes* CardToExplain() const;

    Ref<OwnedModules> owned_;
    CardInfoHold cardInfo_;
    bool hasOpening_ = false;
    // The element that had the focus before the overlay was opened, or the slot of the module that it shows.
    Ref<Selectable> belowOverlay_;
};

}  // namespace tallivar
