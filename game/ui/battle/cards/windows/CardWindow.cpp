/*
 * Runs what card windows share: the start and end of an opening, the frame update, the focus and
 * the choice of the card to explain. Navigation and confirm work on Page(), which describes the
 * overlay of OwnedModules while that is open and the subclass's own elements otherwise.
 * OwnedModules reports changes through onStateChanged, and OnOverlayChanged then moves the focus
 * to match. For the way back, belowOverlay_ remembers an element, and awaitsFirstMove_ keeps the
 * focus away until the player moves.
 */
#include "game/ui/battle/cards/windows/CardWindow.h"

#include "engine/input/Devices.h"
#include "engine/ui/controls/Button.h"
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
    // If the window is opened again while it is closing, the previous opening must end before
    // OnOpening starts the new one.
    EndOpening();
    hasOpening_ = true;
    // Asked before OnOpening, so the answer can't depend on anything that OnOpening sets up.
    awaitsFirstMove_ = WaitsForFirstMove();
    belowOverlay_ = nullptr;
    The<Pointers>().RestMouse();
    UpdateRunner::instance()->AddUpdateable(this);
    OnOpening(param);
}

void CardWindow::OnShowed() { EnsureFocus(); }

void CardWindow::OnClosing() {
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
    cardInfo_.Release();
    owned_->Lock();
    ClearOwnFocus();
}

void CardWindow::EndOpening() {
    // The flag is cleared before the call, so OnClosed and a later OnDestroy end the same opening
    // only once.
    if (std::exchange(hasOpening_, false)) OnOpeningEnded();
}

void CardWindow::HandleUpdate(float) {
    if (!IsOpen()) return;
    const bool isInCharge = Visitor::Window()->WindowInCharge() == this;
    ComEnhanceDes* card = isInCharge ? CardToExplain() : nullptr;
    cardInfo_.Update(card);
    // Fingers need no focus, because they hold the card itself.
    const bool canLook = card ? HasSmallPrint(card->BindEnhance().get()) : InputPromptService::LastHandWasFinger() && OffersSmallPrint();
    if (SceneObject* hint = LookHint()) hint->SetActive(canLook);
    OnWindowFrame(isInCharge);
}

// ---- Focus

FocusPage CardWindow::Page() const { return owned_->IsOverlayOpen() ? owned_->OverlayPage() : BasePage(); }

void CardWindow::ClearOwnFocus() const {
    if (Asset()) SelectFormsManager::ClearWithin(*Asset());
}

bool CardWindow::ShowsFocus() const {
    return IsOpen() && !InputPromptService::LastHandPointed() && Visitor::Window()->WindowInCharge() == this;
}

void CardWindow::EnsureFocus() {
    if (awaitsFirstMove_ || !ShowsFocus()) return;
    const FocusPage page = Page();
    if (!page.ExitsOf(SelectFormsManager::CurrentSelect())) MoveFocusTo(page.entry);
}

void CardWindow::OnOverlayChanged() {
    const ShopNavigationState state = owned_->State();
    const FocusPage page = Page();
    if (state == ShopNavigationState::ModuleInspect) belowOverlay_ = page.entry;
    // After BeginReplace the focus hasn't moved yet, so it is still on the element that was used
    // before the overlay.
    if (state == ShopNavigationState::ReplaceSelectTarget) belowOverlay_ = SelectFormsManager::CurrentSelect();

    Selectable* const entry = owned_->IsOverlayOpen() ? page.entry : EntryBelowOverlay(page);
    // Whoever has chosen a module himself has also marked what replaces it.
    const MarkingByPlayer marking(state == ShopNavigationState::ReplaceConfirm && SelectFormsManager::IsMarkedByPlayer());
    // If the focus isn't shown or can't be moved, the old one may stay only if it is on the new
    // page. Otherwise it would remain on an element that the page doesn't contain.
    if ((!ShowsFocus() || !MoveFocusTo(entry)) && !page.ExitsOf(SelectFormsManager::CurrentSelect())) ClearOwnFocus();
}

void CardWindow::StepBackInOverlay() {
    // StopComparing raises onStateChanged, and OnOverlayChanged then stores the current focus,
    // such as the replace button, as the element below the overlay. So the real one is kept here
    // and put back afterwards.
    const Ref<Selectable> below = belowOverlay_;
    Selectable* const compared = owned_->StopComparing();
    if (!compared) return owned_->CloseOverlay();
    belowOverlay_ = below;
    // OnOverlayChanged has chosen the entry of the page, which is the module that is worth least.
    // This goes back to the one that was compared.
    if (ShowsFocus()) MoveFocusTo(compared);
}

// After a sale, this is the module that has moved into the slot, otherwise the last one. If there is none, the player must move first,
// because the entry of the page may be an offer, and a confirm that was meant for a module would buy it.
Selectable* CardWindow::EntryBelowOverlay(const FocusPage& page) {
    if (!belowOverlay_ || page.ExitsOf(belowOverlay_.Get())) return belowOverlay_.Get();
    const std::vector<Selectable*> slots = owned_->Slots();
    // If the third of three modules is sold and its slot is no longer on the page, the focus goes
    // to the second.
    if (!slots.empty()) return page.ExitsOf(slots.back()) ? slots.back() : nullptr;
    awaitsFirstMove_ = WaitsForFirstMove();
    return awaitsFirstMove_ ? nullptr : page.entry;
}

bool CardWindow::TryHandleNavigation(Vec2 direction) {
    awaitsFirstMove_ = false;
    Page().MoveFocus(direction);
    owned_->FollowFocus(SelectFormsManager::CurrentSelect());
    return true;
}

bool CardWindow::TryHandleConfirm() {
    Selectable* focus = SelectFormsManager::CurrentSelect();
    const FocusPage page = Page();
    // Without a valid focus, a confirm clicks nothing. It only brings the focus to the entry, and
    // not even that while the first move is awaited and the overlay is closed.
    if (!page.ExitsOf(focus)) {
        if (!awaitsFirstMove_ || owned_->IsOverlayOpen()) MoveFocusTo(page.entry);
    } else if (!owned_->IsOverlayOpen() || !FocusedCard()) {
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
        // The first hit inside this window decides, even if it isn't part of a card. A card that
        // comes later in the list is then not reported. Hits outside the window are skipped.
        if (hit.object && hit.object->IsWithin(*Asset())) return CardAt(hit.object.Get());
    }
    return nullptr;
}

void CardWindow::ShowUsed(const Component* card) const {
    const MarkingByPlayer marking;  // with the mouse
    if (card && SelectFormsManager::IsWithin(*Asset())) MoveFocusTo(card->Get<Button>());
}

ComEnhanceDes* CardWindow::CardToExplain() const {
    if (ComEnhanceDes* hovered = HoveredCard()) return hovered;
    return owned_->IsOverlayOpen() ? owned_->OverlayCard() : FocusedCard();
}

}  // namespace tallivar
