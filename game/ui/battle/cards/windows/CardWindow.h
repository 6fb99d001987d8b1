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

// What the shop and the reward windows share: they pause the run, show cards above the hero's own modules, and lead the focus themselves.
// A subclass describes its page and its confirm; the overlay's page and "look closer" are handled here.
//
// A window that is opened again while it closes gets no OnClosed, so subclasses end an opening in `OnOpeningEnded` instead.
class CardWindow : public KeshExtendWindow<>, public IUIInputControl, public IUpdateable, public UIInputPolicy {
public:
    bool NeedReceiver() const override { return true; }
    bool NeedGamePause() const override { return true; }

    bool AllowCancel() const override { return false; }
    bool TryHandleNavigation(Vec2 direction) override;
    bool TryHandleConfirm() override;
    void HandleUpdate(float deltaTime) final;

protected:
    // How the focus comes in.
    struct FocusManners {
        bool waitsForFirstMove = true;   // a pad has no focus at the opening
        bool waitsOutCooldown = true;    // a focus placed while confirm cools down is cleared instead
        bool entersAtSellButton = true;  // in an inspection; else at the slot
    };

    virtual void OnOpening(const UIParam& param) = 0;
    // Once for each opening: when the closing motion has ended, or has been cut short by the next opening.
    virtual void OnOpeningEnded() = 0;
    // In each frame while it is open. It is in charge while nothing but a passing tip lies on top.
    virtual void OnWindowFrame(bool isInCharge) = 0;
    virtual FocusManners Manners() const = 0;
    // The page while there is no overlay.
    virtual FocusPage BasePage() const = 0;
    virtual void OnCardConfirmed(ComEnhanceDes& card) = 0;
    // Tells of "look closer". It is shown while the card that the player is on has small print, or, if there is no such card, any offer.
    virtual SceneObject* LookHint() const = 0;
    virtual bool OffersSmallPrint() const = 0;

    void OnInitialize() override;
    void OnShowing(const UIParam& param) final;
    void OnShowed() override;
    void OnClosing() override;
    void OnClosed() final { EndOpening(); }
    void OnDestroy() override { EndOpening(); }

    // The run's shop; null outside a run.
    static VSShopController* Shop();
    OwnedModules& Owned() const { return *owned_; }

    FocusPage Page() const;
    void ClearOwnFocus() const;
    // Puts a pad's focus on the page's entry: always if forced, else only if it is off the page.
    virtual void EnsureControllerFocus(bool force);
    // Null if the focus, or the mouse, isn't on a card of this window. The mouse counts only for keys and mouse, and not while it rests:
    // its pointer is invisible then
    ComEnhanceDes* FocusedCard() const;
    ComEnhanceDes* HoveredCard() const;

    bool awaitsFirstMove_ = false;

private:
    void EndOpening();
    void OnOverlayChanged();
    ComEnhanceDes* CardAt(const SceneObject* object) const;
    ComEnhanceDes* CardToExplain() const;

    Ref<OwnedModules> owned_;
    CardInfoHold cardInfo_;
    bool hasOpening_ = false;
    // In replace mode, confirm picks a module only after the player has moved.
    bool replaceTargetConfirmArmed_ = false;
};

}  // namespace tallivar
