/*
 * Keeps the hero's row of modules and its overlay in step with three fields: isOverlayOpen_,
 * candidate_ and chosen_. State() is derived from them, so it can't contradict them. Methods that
 * change them call Show, or RefreshRow if the row may need other contents, and the rebuilt row
 * then leads to Show through OnRowRebuilt. After that, those that open, change or close the
 * overlay raise onStateChanged, except Reset. OverlayPage and FollowFocus connect the overlay with
 * the window's focus.
 */
#include "game/ui/battle/cards/windows/OwnedModules.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/pointers/FirstLook.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/common/text/I18n.h"
#include "game/input/prompts/UIActionPromptDisplay.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/cards/ComSelectedModuleMask.h"
#include "game/ui/battle/cards/ListModule.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void OwnedModules::Describe(Fields<OwnedModules>& f) {
    f("listModule", &OwnedModules::listModule);
    f("comSelectedModuleMask", &OwnedModules::comSelectedModuleMask);
    f("btnReplace", &OwnedModules::btnReplace);
    f("txtModuleCount", &OwnedModules::txtModuleCount);
    f("txtReplaceTip", &OwnedModules::txtReplaceTip);
    f("txtInfoTip", &OwnedModules::txtInfoTip);
    f("swapKeys", &OwnedModules::swapKeys);
    f("sellKeys", &OwnedModules::sellKeys);
    f("keyToSell", &OwnedModules::keyToSell);
}
REGISTER(OwnedModules);

void OwnedModules::OnCreated() {
    comSelectedModuleMask->maskButton->clicked.Add(this, &OwnedModules::CloseOverlay);
    btnReplace->clicked.Add(this, &OwnedModules::Replace);
    listModule->onRebuilt.Add(this, &OwnedModules::OnRowRebuilt);
}

void OwnedModules::OnEnabled() { Visitor::EventCenter()->AddListener(ON_SOLDED_ENHANCE, this, &OwnedModules::OnSlotSold); }

void OwnedModules::OnDisabled() { Visitor::EventCenter()->RemoveListener(ON_SOLDED_ENHANCE, this, &OwnedModules::OnSlotSold); }

ShopNavigationState OwnedModules::State() const {
    // This test must come first, because candidate_ may still be set while the overlay is closed,
    // if candidateOutlastsOverlay is true.
    if (!isOverlayOpen_) return ShopNavigationState::Base;
    if (!candidate_) return ShopNavigationState::ModuleInspect;
    return chosen_ ? ShopNavigationState::ReplaceConfirm : ShopNavigationState::ReplaceSelectTarget;
}

// ---- Opening and closing the overlay

void OwnedModules::Reset(bool listsProps) {
    listsProps_ = listsProps;
    isLocked_ = isOverlayOpen_ = false;
    // Unlike CloseOverlay, this drops the candidate even if candidateOutlastsOverlay is true, and
    // it doesn't raise onStateChanged.
    candidate_ = chosen_ = nullptr;
    RefreshRow();
}

void OwnedModules::List(bool props) {
    if (std::exchange(listsProps_, props) != props) RefreshRow();
}

void OwnedModules::BeginReplace(Enhancement candidate) {
    // Must be set before RefreshRow, which lists the candidate's type. For a prop, the row shows
    // props even if listsProps_ is false.
    candidate_ = std::move(candidate);
    chosen_ = nullptr;
    isOverlayOpen_ = true;
    RefreshRow();
    FirstLook::Begin(GetObject());
    PlaySound("UITip");
    onStateChanged.Raise();
}

void OwnedModules::Choose(ComModuleSlot& slot) {
    if (isLocked_) return;
    // The candidate decides what this leads to: with one, the comparison, and without one, the
    // inspection of the module.
    chosen_ = slot.Enhance();
    isOverlayOpen_ = true;
    Show();
    PlaySound("UIClick");
    // Prevents a double press from replacing a module that the player only wanted to compare.
    FirstLook::Begin(btnReplace->GetObject());
    onStateChanged.Raise();
}

Selectable* OwnedModules::StopComparing() {
    if (State() != ShopNavigationState::ReplaceConfirm) return nullptr;
    // Must be read before Show, which clears chosenSlot_ and finds no slot for an empty chosen_.
    Selectable* const slot = chosenSlot_ ? chosenSlot_->GetPrimarySelectable() : nullptr;
    chosen_ = nullptr;
    Show();
    onStateChanged.Raise();
    return slot;
}

void OwnedModules::CloseOverlay() {
    // A second call does nothing, so onStateChanged isn't raised again if a handler of onSold has
    // already closed the overlay.
    if (!std::exchange(isOverlayOpen_, false)) return;
    chosen_ = nullptr;
    if (!candidateOutlastsOverlay) candidate_ = nullptr;
    RefreshRow();
    onStateChanged.Raise();
}

void OwnedModules::Replace() {
    // Passes copies of the pointers, because a handler may call Reset or CloseOverlay, which clear
    // the fields while the event is still being handled.
    if (!isLocked_ && State() == ShopNavigationState::ReplaceConfirm) onReplace.Raise(Enhancement(candidate_), Enhancement(chosen_));
}

void OwnedModules::OnSlotSold(ComModuleSlot* slot) {
    // The event comes from the common EventCenter, so the slot may belong to another row.
    if (!slot->GetObject().IsWithin(GetObject())) return;
    Log::Info("接收到了出售强化的消息");  // received the message that an enhancement was sold
    onSold.Raise();
    CloseOverlay();
}

// ---- Updating the display

void OwnedModules::RefreshRow() {
    listModule->Refresh(candidate_ ? candidate_->IsActivePropEnhance() : listsProps_, [this](ComModuleSlot& slot) { Choose(slot); });
}

void OwnedModules::OnRowRebuilt() {
    SetText(txtModuleCount,
            ToLocalizeStr(listModule->ListsProps() ? "121_27" : "121_7", listModule->OwnedCount(), listModule->SlotCount()));
    Show();
}

void OwnedModules::Show() {
    chosenSlot_ = nullptr;
    for (ComModuleSlot* slot : listModule->FilledSlots()) {
        // Compares the objects, not their values, so of two equal modules only the chosen one is
        // marked. If chosen_ isn't in the row, chosenSlot_ stays null, and OverlayPage offers all
        // the filled slots.
        const bool isChosen = slot->Enhance() == chosen_;
        slot->SetChosen(isChosen, isChosen && !candidate_);
        if (isChosen) chosenSlot_ = slot;
    }

    const ShopNavigationState state = State();
    comSelectedModuleMask->SetActive(isOverlayOpen_);
    txtInfoTip->GetObject().SetActive(state == ShopNavigationState::ModuleInspect);
    txtModuleCount->GetObject().SetActive(state != ShopNavigationState::ModuleInspect);  // the sell button needs this space
    txtReplaceTip->GetObject().SetActive(isOverlayOpen_ && candidate_);
    swapKeys->SetActive(candidate_ != nullptr);
    sellKeys->SetActive(!candidate_);
    ShowKeyToSell(nullptr);
    if (state == ShopNavigationState::ReplaceConfirm)
        comSelectedModuleMask->RefreshComparer(chosen_, candidate_);
    else if (isOverlayOpen_)
        comSelectedModuleMask->RefreshShow(candidate_ ? candidate_ : chosen_, candidate_ != nullptr);
}

// ---- Focus

std::vector<Selectable*> OwnedModules::Slots() const {
    std::vector<Selectable*> slots;
    for (ComModuleSlot* slot : listModule->FilledSlots()) slots.push_back(slot->GetPrimarySelectable());
    return slots;
}

FocusPage OwnedModules::OverlayPage() const {
    const std::vector<Selectable*> slots = Slots();
    FocusPage page;
    if (!chosenSlot_) {
        // Begins on the module that is worth least, because that is what somebody who presses on without looking would lose.
        const auto worth = [](const ComModuleSlot* slot) {
            // The level counts first, and the price only decides between equal levels: level 1
            // with price 80 comes before level 2 with price 50. If both are equal, the leftmost
            // slot wins.
            return std::pair(slot->Enhance()->CurrentEnhanceLevel(), slot->Enhance()->CurrentSellCost());
        };
        const std::vector<ComModuleSlot*> filled = listModule->FilledSlots();
        const auto least = std::ranges::min_element(filled, {}, worth);
        page.AddRow(slots, {});
        page.entry = least == filled.end() ? nullptr : (*least)->GetPrimarySelectable();
        return page;
    }

    Selectable *const slot = chosenSlot_->GetPrimarySelectable(), *const above = candidate_ ? btnReplace.Get() : chosenSlot_->btnSold.Get();
    page.AddRow(slots, {.up = above});
    // The elements above the slot get the same neighbours as the slot itself. If B is chosen in
    // the row A, B, C, pressing left on the button above it leads to A. FollowFocus then chooses
    // A, and the page is built around A. The slot must be in the row, because the result of
    // ExitsOf is dereferenced.
    const FocusExits beside = *page.ExitsOf(slot);
    if (candidate_) {
        page.Add(btnReplace.Get(), {.down = slot, .left = beside.left, .right = beside.right});
        page.entry = btnReplace.Get();
        return page;
    }

    // From bottom to top, the column is now slot, sell button, card.
    Selectable* const card = OverlayCard()->Get<Selectable>();
    page.Add(above, {.up = card, .down = slot, .left = beside.left, .right = beside.right});
    page.Add(card, {.down = above, .left = beside.left, .right = beside.right});
    page.entry = slot;
    return page;
}

void OwnedModules::FollowFocus(const Selectable* focus) {
    ShowKeyToSell(focus);
    if (!isOverlayOpen_ || !chosenSlot_ || focus == chosenSlot_->GetPrimarySelectable()) return;
    // If the focus is on a button or on the card, no slot matches and the overlay keeps its
    // module.
    for (ComModuleSlot* other : listModule->FilledSlots()) {
        if (focus == other->GetPrimarySelectable()) return Choose(*other);
    }
}

// The sell button is between the slots and the card.
void OwnedModules::ShowKeyToSell(const Selectable* focus) {
    // From the card the sell button is reached by moving down, and from a slot by moving up. When
    // the focus is on the button itself, the hint is hidden.
    const bool isOnCard = focus && focus == OverlayCard()->Get<Selectable>();
    keyToSell->actionId = isOnCard ? InputActionId::UINavigateDown : InputActionId::UINavigateUp;
    keyToSell->GetObject().SetActive(!chosenSlot_ || focus != chosenSlot_->btnSold.Get());
    keyToSell->RefreshPrompt();
}

ComEnhanceDes* OwnedModules::OverlayCard() const {
    const bool compares = State() == ShopNavigationState::ReplaceConfirm;
    return (compares ? comSelectedModuleMask->comModuleComparer->leftEnhanceDes : comSelectedModuleMask->comModuleShow->comEnhanceDes)
        .Get();
}

}  // namespace tallivar
