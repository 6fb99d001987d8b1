#include "game/ui/battle/cards/windows/CardWindow.h"

#include "engine/input/Devices.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/pointers/Hits.h"
#include "engine/ui/pointers/Pointers.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/input/bindings/InputCenter.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/run/VSBattleManager.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/cards/windows/OwnedModules.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/SelectInputManager.h"
#include "game/ui/focus/UIInputTriggerCooldown.h"

namespace tallivar {

VSShopController* CardWindow::Shop() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->Shop.get() : nullptr;
}

// ---- Opening and closing

void CardWindow::OnInitialize() {
    owned_ = Asset()->InChildren<OwnedModules>(Inactive::Too);
    owned_->onStateChanged.Add(this, &CardWindow::OnOverlayChanged);
}

void CardWindow::OnShowing(const UIParam& param) {
    EndOpening();
    hasOpening_ = true;
    awaitsFirstMove_ = Manners().waitsForFirstMove;
    The<Pointers>().RestMouse();
    SelectFormsManager::ClearCurrent();
    UpdateRunner::instance()->AddUpdateable(this);
    OnOpening(param);
}

void CardWindow::OnShowed() { EnsureControllerFocus(true); }

void CardWindow::OnClosing() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    cardInfo_.Release();
    owned_->Lock();
    ClearOwnFocus();
}

void CardWindow::EndOpening() {
    if (std::exchange(hasOpening_, false)) OnOpeningEnded();
}

void CardWindow::HandleUpdate(float) {
    if (!IsOpen()) return;
    const bool isInCharge = Visitor::Window()->WindowInCharge() == this;
    ComEnhanceDes* card = isInCharge ? CardToExplain() : nullptr;
    cardInfo_.Update(card);
    if (SceneObject* hint = LookHint()) hint->SetActive(card ? HasSmallPrint(card->BindEnhance().get()) : OffersSmallPrint());
    OnWindowFrame(isInCharge);
}

// ---- Focus

FocusPage CardWindow::Page() const { return owned_->IsOverlayOpen() ? owned_->OverlayPage(Manners().entersAtSellButton) : BasePage(); }

void CardWindow::ClearOwnFocus() const {
    if (Asset()) SelectFormsManager::ClearWithin(*Asset());
}

void CardWindow::EnsureControllerFocus(bool force) {
    const Selectable* focus = SelectFormsManager::CurrentSelect();
    if (!IsOpen() || !InputPromptService::UsesGamepad() || Visitor::Window()->WindowInCharge() != this) return;
    if (awaitsFirstMove_ && !focus && !owned_->IsOverlayOpen()) return;
    if (force && Manners().waitsOutCooldown && UIInputTriggerCooldown::IsConfirmCooldownActive()) return ClearOwnFocus();

    const FocusPage page = Page();
    if (!force && page.ExitsOf(focus)) return;
    if (!MoveFocusTo(page.entry) && force) ClearOwnFocus();
}

void CardWindow::OnOverlayChanged() {
    replaceTargetConfirmArmed_ = false;
    if (!Page().ExitsOf(SelectFormsManager::CurrentSelect())) ClearOwnFocus();
    EnsureControllerFocus(owned_->IsOverlayOpen());
}

bool CardWindow::TryHandleNavigation(Vec2 direction) {
    awaitsFirstMove_ = false;
    replaceTargetConfirmArmed_ = true;
    Page().MoveFocus(direction);
    return true;
}

bool CardWindow::TryHandleConfirm() {
    Selectable* focus = SelectFormsManager::CurrentSelect();
    const FocusPage page = Page();
    if (owned_->State() == ShopNavigationState::ReplaceSelectTarget && !replaceTargetConfirmArmed_) {
        ClearOwnFocus();
    } else if (!page.ExitsOf(focus)) {
        if (!awaitsFirstMove_ || owned_->IsOverlayOpen()) MoveFocusTo(page.entry);
    } else if (ComEnhanceDes* card = FocusedCard()) {
        if (!owned_->IsOverlayOpen()) OnCardConfirmed(*card);
    } else {
        SelectInputManager::BaseAction1(*focus);
    }
    return true;
}

// ---- Focused and hovered card

ComEnhanceDes* CardWindow::CardAt(const SceneObject* object) const {
    return object && object->IsWithin(*Asset()) ? object->InParents<ComEnhanceDes>() : nullptr;
}

ComEnhanceDes* CardWindow::FocusedCard() const {
    const Selectable* focus = SelectFormsManager::CurrentSelect();
    return CardAt(focus ? &focus->GetObject() : nullptr);
}

ComEnhanceDes* CardWindow::HoveredCard() const {
    const bool isMouseInHand = !InputPromptService::UsesGamepad() && !InputPromptService::LastHandWasFinger();
    if (!isMouseInHand || !The<Devices>().HasMouse() || The<Pointers>().MouseRests()) return nullptr;
    for (const Hit& hit : HitsAt(The<Devices>().MousePosition())) {
        if (hit.object && hit.object->IsWithin(*Asset())) return CardAt(hit.object.Get());
    }
    return nullptr;
}

ComEnhanceDes* CardWindow::CardToExplain() const {
    if (ComEnhanceDes* hovered = HoveredCard()) return hovered;
    return owned_->IsOverlayOpen() ? owned_->OverlayCard() : FocusedCard();
}

}  // namespace tallivar
