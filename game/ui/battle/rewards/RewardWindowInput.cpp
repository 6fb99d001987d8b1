// Keys and gamepad in reward windows. The cards are above the buttons for accepting and refusing, with the owned modules on the left.
#include "engine/core/time/Time.h"
#include "engine/ui/controls/Button.h"
#include "game/common/text/I18n.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/cards/windows/HoldButton.h"
#include "game/ui/battle/cards/windows/OwnedModules.h"
#include "game/ui/battle/rewards/RewardWindow.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"

namespace tallivar {

FocusPage RewardWindow::BasePage() const {
    if (!CanDecide()) return {};
    std::vector<Selectable*> cards;
    for (const Ref<SceneObject>& card : parts_->cards->Items()) cards.push_back(card->Get<Button>());
    const size_t first = selected_ >= 0 ? selected_ : rules_.focusesAtOnce ? cards.size() / 2 : 0;
    Selectable* const preferred = first < cards.size() ? cards[first] : nullptr;
    Selectable* const accept = FirstUsable({parts_->btnAccept.Get()});
    Selectable* const refuse = FirstUsable({parts_->btnRefuse.Get()});
    const std::vector<Selectable*> modules = Owned().Slots();
    Selectable* const firstModule = modules.empty() ? nullptr : modules.front();

    FocusPage page;
    page.AddRow(cards, {.down = FirstUsable({accept, refuse, firstModule})});
    page.Add(accept, {.up = preferred, .down = FirstUsable({refuse, firstModule}), .left = firstModule});
    page.Add(refuse, {.up = FirstUsable({accept, preferred}), .down = firstModule, .left = firstModule});
    page.AddRow(modules, {.up = preferred, .right = FirstUsable({accept, refuse})});
    page.entry = FirstUsable({preferred, accept, refuse});
    return page;
}

bool RewardWindow::TryHandleNavigation(Vec2 direction) {
    if (rules_.directionResetsHolds) {
        for (const Ref<Button>& button : {parts_->btnAccept, parts_->btnRefuse}) button->Need<HoldButton>().Reset();
    }
    CardWindow::TryHandleNavigation(direction);

    // Otherwise the selected card would still stand out, although the marked one is taken.
    const auto& cards = parts_->cards->Items();
    const auto marked = std::ranges::find_if(cards, [](const Ref<SceneObject>& card) { return SelectFormsManager::IsWithin(*card); });
    if (selected_ >= 0 && marked != cards.end()) {
        selected_ = static_cast<int>(marked - cards.begin());
        ShowSelection();
    }
    return true;
}

// Cancel doesn't close the window. Offers are refused by holding it.
bool RewardWindow::TryHandleCancelAction() {
    if (Owned().IsOverlayOpen()) {
        StepBackInOverlay();
        parts_->btnRefuse->Need<HoldButton>().IgnoreCurrentPress();
    } else if (CanDecide() && !rules_.canBeRefused) {
        // The message appears where other reward windows have the button.
        UI_Win_MessageTip::Refuse(ToLocalizeStr("121_24"), MessagePlace{parts_->btnRefuse->GetRect().ScreenBox().Centre()});
    }
    return true;
}

// Selects a card when a button is held: the hovered card, otherwise the focused, the selected or the middle one. If none was marked, the
// player can't know which one that is. Then holding accept only sets the focus.
void RewardWindow::SelectCardForHold() {
    const FocusPage page = Page();
    const ComEnhanceDes* hovered = selected_ < 0 ? HoveredCard() : nullptr;
    const bool hasFocus = page.ExitsOf(SelectFormsManager::CurrentSelect()) != nullptr;
    if (!hasFocus) MoveFocusTo(hovered ? hovered->Get<Button>() : page.entry);

    const HoldButton& accept = parts_->btnAccept->Need<HoldButton>();
    if (!hovered && !hasFocus && selected_ < 0 && accept.IsHeldFor(*this)) return accept.IgnoreCurrentPress();
    UIRewardFocusUtility::InvokeComponentEventClick(FocusedCard());
}

void RewardWindow::OnWindowFrame(bool isInCharge) {
    if (exitFallback_) {
        *exitFallback_ -= Time::UnscaledDelta();
        if (*exitFallback_ <= 0) return CloseSelf();
    }

    const ComEnhanceDes* focused = FocusedCard();
    parts_->takeHint->SetActive(focused || HoveredCard());
    if (focused && !Owned().IsOverlayOpen()) Owned().List(focused->BindEnhance()->IsActivePropEnhance());

    const auto allowsHold = [&] { return isInCharge && CanDecide() && !Owned().IsOverlayOpen(); };
    HoldButton &accept = parts_->btnAccept->Need<HoldButton>(), &refuse = parts_->btnRefuse->Need<HoldButton>();
    if (rules_.cards == RewardWindowRules::Cards::Row && allowsHold()) {
        ShowUsed(selected_ < 0 ? HoveredCard() : nullptr);
        if (accept.IsHeldFor(*this) || (rules_.canBeRefused && refuse.IsHeldFor(*this))) SelectCardForHold();
    }
    const bool hasChoice = rules_.cards != RewardWindowRules::Cards::Row || selected_ >= 0;
    accept.Update(*this, allowsHold() && hasChoice);
    refuse.Update(*this, allowsHold() && hasChoice);
}

}  // namespace tallivar
