/*
 * Runs the window in which the player accepts or refuses offered enhancements. OnOpening takes the
 * offers and has them tracked as reserved, and DealCards lays them out in a row, where one is
 * picked, or in a fan, where all go together. Accept, Replace or Refuse then settles them through
 * the shop. offers_ keeps what is shown, while unsettled_ shrinks with each Claim, and what is
 * left there goes back to the pool. Accepting closes the window at once, refusing plays the exit
 * clip first.
 */
#include "game/ui/battle/rewards/RewardWindow.h"

#include <algorithm>

#include "engine/animation/clips/Clip.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/battle/character/status/CharacterStatus.h"
#include "game/common/Marks.h"
#include "game/presentation/clips/AnimationController.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/loot/HeroHoldings.h"
#include "game/run/loot/RewardUIParams.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/messages/BattleMessages.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/ui/battle/cards/CardMotion.h"
#include "game/ui/battle/cards/CardTexts.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/cards/windows/OwnedModules.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"

namespace tallivar {
namespace {

constexpr float passedOverCardAlpha = 0.7f;
constexpr float exitFallbackMinSeconds = 1, exitFallbackPaddingSeconds = 0.25f;

// Reduces the spacing if there isn't enough space, so that cards overlap.
void PlaceInRow(Rect& card, int index, int count, float spacing) {
    // The space that is left for spacing once one card is placed. With a parent 1000 wide and
    // cards 300 wide it is 700, so three cards get a spacing of at most 350 and lie at -350, 0 and
    // 350.
    const float room = card.ParentRect()->Width() - card.Width();
    if (count > 1) spacing = std::min(spacing, room / static_cast<float>(count - 1));
    card.SetAnchoredPosition({spacing * (static_cast<float>(index) - static_cast<float>(count - 1) / 2), 0});
    card.GetObject().SetLocalAngles({});
}

// Up to four cards can be read completely. The first card is on the left and in front of the others.
void PlaceInFan(Rect& card, int index, int count) {
    constexpr float gap = 25, curveHeight = 30, angleStep = 4, maxAngle = 30;
    const auto gaps = static_cast<float>(count - 1);
    // Runs from -0.5 for the first card to 0.5 for the last. A single card gets 0, which puts it
    // in the middle and avoids a division by zero.
    const float t = count > 1 ? static_cast<float>(index) / gaps - 0.5f : 0;
    const float width = std::min((card.Width() + gap) * gaps, card.ParentRect()->Width() - card.Width());
    // A parabola that lowers the outer cards: at t = -0.5 or 0.5 the height is -30 * 4 * 0.25 =
    // -30, in the middle it is 0.
    card.SetAnchoredPosition({t * width, -curveHeight * 4 * t * t});
    // Spreads the total angle over the cards. Three cards have 2 gaps and so 8 degrees, from 4 on
    // the left to -4 on the right. From nine cards on, the limit of 30 applies.
    card.GetObject().SetLocalAngles({0, 0, -std::min(gaps * angleStep, maxAngle) * t});
    // Each card goes behind those placed before it, which relies on the cards being dealt in
    // ascending order.
    card.GetObject().SetSiblingIndex(0);
}

}  // namespace

void KeshRewardParam::Describe(Fields<KeshRewardParam>& f) {
    f.Base<KeshWindowParam>();
    f("cards", &KeshRewardParam::cards);
    f("txtDes", &KeshRewardParam::txtDes);
    f("txtLv", &KeshRewardParam::txtLv);
    f("btnAccept", &KeshRewardParam::btnAccept);
    f("btnRefuse", &KeshRewardParam::btnRefuse);
    f("txtRefuseDes", &KeshRewardParam::txtRefuseDes);
    f("txtRefuseCurrentToken", &KeshRewardParam::txtRefuseCurrentToken);
    f("txtAnimExit", &KeshRewardParam::txtAnimExit);
    f("animExit", &KeshRewardParam::animExit);
    f("ctrlSelected", &KeshRewardParam::ctrlSelected);
    f("takeHint", &KeshRewardParam::takeHint);
    f("lookHint", &KeshRewardParam::lookHint);
    f("headlineId", &KeshRewardParam::headlineId);
    f("openAudioId", &KeshRewardParam::openAudioId).Mark(AudioId);
    f("cardSpacing", &KeshRewardParam::cardSpacing);
    f("dealInterval", &KeshRewardParam::dealInterval);
}
REGISTER(KeshRewardParam);

// ---- Opening and closing

void RewardWindow::OnInitialize() {
    CardWindow::OnInitialize();
    parts_ = NeedComponent<KeshRewardParam>();
    parts_->btnAccept->clicked.Add(this, &RewardWindow::Accept);
    parts_->btnRefuse->clicked.Add(this, &RewardWindow::Refuse);
    parts_->btnRefuse->GetObject().SetActive(rules_.canBeRefused);
    parts_->animExit->onPlayOver.Add(this, &RewardWindow::EndExit);
    Owned().candidateOutlastsOverlay = rules_.candidateOutlastsOverlay;
    Owned().onReplace.Add(this, &RewardWindow::Replace);
    // Selling something owned changes the tokens, so the prices are shown anew.
    Owned().onSold.Add(this, &RewardWindow::ShowPrices);
}

std::vector<RewardWindow::Enhancement> RewardWindow::GatherOffers(RewardUIParam* param) {
    return param ? param->TakeOffers() : std::vector<Enhancement>();
}

void RewardWindow::OnOpening(const UIParam& param) {
    const auto reward = ParamAs<RewardUIParam>(param);
    // Stored before the early return below, so the callback is also known if the window closes at
    // once.
    if (reward && reward->onClosed) SetClosedCallback(reward->onClosed);
    // A missing parameter counts as known, because GatherOffers may be what supplies the offers.
    const bool isKnown = !reward || reward->infoType == RewardInfoType::EnhanceModule;
    if (!isKnown) {
        Log::Error("未实现-{0}的奖励展示", NameOfMember(reward->infoType));  // this type of reward can't be displayed
    }

    // Both lists start out equal. offers_ stays complete for the cards and prices, while
    // unsettled_ records what still has to be claimed or returned.
    offers_ = unsettled_ = GatherOffers(reward.get());
    selected_ = -1;
    isDecided_ = false;
    // From here on there is at least one offer, on which ToSell relies when it takes the first.
    if (offers_.empty() || !Shop() || !RoleAssetManager::Hero()) return Visitor::Window()->Close(this, false);
    for (const Enhancement& offer : offers_)
        RandomPoolManager::Instance()->EnsureReservedOfferTracked(offer->fromRandomStuffDataID, rules_.source);

    // Resets the cards, which the exit clip has moved.
    parts_->animExit->RestoreStart(0);
    SetRichText(parts_->txtDes, ToLocalizeStr(reward && !reward->desID.empty() ? reward->desID : parts_->headlineId));
    if (parts_->txtLv) RefreshByCustomData(parts_->txtLv, RoleAssetManager::Hero()->status->Lv);

    const bool offersProp = std::ranges::any_of(offers_, &BaseEnhanceTemplate::IsActivePropEnhance);
    Owned().Reset(offersProp);
    parts_->btnAccept->SetInteractable(true);
    // If the player must choose, the cards are shown even for an unknown type.
    DealCards(isKnown || rules_.cards == RewardWindowRules::Cards::Row ? static_cast<int>(offers_.size()) : 0);
    PlaySound(parts_->openAudioId);
    if (offersProp && rules_.announcesProps) TriggerBattleMessage(BattleMessageTriggerType::ActivePropSelect);
}

// Settles the offers before the closing motion, because the queue may open its next window at once.
void RewardWindow::OnClosing() {
    CardWindow::OnClosing();
    // With this empty, EndExit ignores a clip that ends after closing has begun.
    exitFallback_.reset();
    ReturnUnclaimed();
    RefreshShopWindow();
}

void RewardWindow::OnOpeningEnded() {
    // Does nothing for offers that OnClosing has already returned, since the list is emptied when
    // it is read.
    ReturnUnclaimed();
    // The list is taken out before the calls, so each callback runs once and one that is added
    // meanwhile waits for the next time.
    for (const std::function<void()>& onClosed : std::exchange(closedCallbacks_, {})) Guarded("a reward window's onClosed", onClosed);
}

// ---- Cards and prices

void RewardWindow::DealCards(int count) {
    parts_->cards->Rebuild(count, [&](int index, SceneObject& item) {
        auto& card = item.Need<ComEnhanceDes>();
        item.SetName(Format("Reward{0}", index + 1));
        card.Refresh(offers_[index]);
        // Removes the listener of an earlier deal, so that a card which is used again doesn't
        // select twice or with an old index.
        card.onUIBeClick.RemoveAllOf(this);
        card.onUIBeClick.Add(this, [this, index] { Select(index); });

        if (rules_.cards == RewardWindowRules::Cards::Fan)
            PlaceInFan(card.GetRect(), index, count);
        else
            PlaceInRow(card.GetRect(), index, count, parts_->cardSpacing);
        // Delays each card by one more interval: at 0.1 seconds the first three start after 0, 0.1
        // and 0.2 seconds.
        item.Need<CardMotion>().Deal(parts_->dealInterval * static_cast<float>(index));
    });
    ShowSelection();
    OnCardsDealt();
}

bool RewardWindow::OffersSmallPrint() const {
    return CanDecide() && std::ranges::any_of(offers_, [](const Enhancement& offer) { return HasSmallPrint(offer.get()); });
}

void RewardWindow::Select(int index) {
    // The exchange stands last, so selected_ changes only if a choice is possible. A click on the
    // selected card ends here too, so a selection can be moved but not undone.
    if (rules_.cards != RewardWindowRules::Cards::Row || !CanDecide() || std::exchange(selected_, index) == index) return;
    // Moves the focus along if it was on another card, so that focus and selection don't drift
    // apart.
    if (FocusedCard()) MoveFocusTo(parts_->cards->GetItemGO(index)->Get<Button>());
    Owned().List(offers_[index]->IsActivePropEnhance());
    PlaySound("UIClick");
    ShowSelection();
}

void RewardWindow::ShowSelection() {
    for (int index = 0; index < std::ssize(parts_->cards->Items()); ++index) {
        SceneObject& card = *parts_->cards->GetItemGO(index);
        const float scale = index == selected_ ? ChoiceSelectedScaleFactor : 1;
        card.SetLocalScale({scale, scale, 1});
        // Without a selection no card is dimmed. That holds for the whole fan, where selected_
        // stays -1.
        card.Need<Group>().SetAlpha(selected_ < 0 || index == selected_ ? 1 : passedOverCardAlpha);
    }
    // Page 1 if Accept would have something to take, otherwise page 0. A fan with offers is on
    // page 1 from the start.
    parts_->ctrlSelected->SetSelectedIndex(!Wanted().empty());
    ShowPrices();
}

// Shows what Refuse would earn, so it must run after each change of the selection or the tokens.
// For a fan the prices add up: 30 and 45 show as "+75".
void RewardWindow::ShowPrices() {
    int sellCost = 0;
    for (const Enhancement& offer : ToSell()) sellCost += offer->CurrentSellCost();
    RefreshByCustomData(parts_->txtRefuseDes, sellCost);
    SetText(parts_->txtAnimExit, "+{0}", sellCost);
    SetText(parts_->txtRefuseCurrentToken, "{0}", Shop()->CurrentTokenValue());
}

// ---- Accepting and refusing

std::vector<RewardWindow::Enhancement> RewardWindow::Wanted() const {
    if (rules_.cards != RewardWindowRules::Cards::Row) return offers_;
    return selected_ < 0 ? std::vector<Enhancement>() : std::vector{offers_[selected_]};
}

// In a row without a selection the first offer is sold, so refusing works without picking a card.
// In a fan all offers are sold.
std::vector<RewardWindow::Enhancement> RewardWindow::ToSell() const { return Wanted().empty() ? std::vector{offers_.front()} : Wanted(); }

// A missing slot matters just if the rules let this window replace that kind. Otherwise the offer
// goes straight to the shop.
bool RewardWindow::NeedsRoom(const BaseEnhanceTemplate& offer) const {
    return (rules_.replacesModules && LacksModuleSlotFor(offer)) || (rules_.replacesProps && LacksPropSlotFor(offer));
}

void RewardWindow::Accept() {
    if (!CanDecide() || Owned().IsOverlayOpen()) return;
    const std::vector<Enhancement> wanted = Wanted();
    if (wanted.empty()) {
        PlaySound("UIRefuse");
        return;
    }

    // If several offers need a slot, the player can only replace a module for the first.
    const auto candidate = std::ranges::find_if(wanted, [&](const Enhancement& offer) { return NeedsRoom(*offer); });
    if (candidate != wanted.end()) {
        // With several wanted offers the button is turned off, so the way on leads through the
        // replacement.
        parts_->btnAccept->SetInteractable(wanted.size() == 1);
        // Nothing is decided yet. Replace finishes the work when the player has picked the owned
        // enhancement to give up.
        return Owned().BeginReplace(*candidate);
    }

    Decide();
    GrantWanted();
    onAccept.Raise();
    CloseSelf();
}

void RewardWindow::Replace(const Enhancement& candidate, const Enhancement& owned) {
    // If the shop declines the exchange, no offer is claimed and the window stays open for another
    // try.
    if (!CanDecide() || !Shop()->OnlyReplace(candidate, owned)) return;
    Decide();
    // The shop has already handed over the candidate. Claiming it here makes GrantWanted skip it,
    // so it isn't granted twice, while the other wanted offers are still granted.
    Claim(candidate);
    GrantWanted();
    Owned().CloseOverlay();
    CloseSelf();
}

void RewardWindow::GrantWanted() {
    PlaySound("UIConfirm");
    for (const Enhancement& offer : Wanted()) {
        // Claims before granting, so an offer that was settled earlier is passed over.
        if (Claim(offer)) Grant(offer);
    }
}

void RewardWindow::Grant(const Enhancement& offer) { Shop()->RequestGetEnhance(offer); }

void RewardWindow::Refuse() {
    if (!CanDecide() || !rules_.canBeRefused || Owned().IsOverlayOpen()) return;
    if (!Shop()->AskToSell()) {
        PlaySound("UIRefuse");
        return;
    }

    Decide();
    for (const Enhancement& offer : ToSell()) {
        // Claims an offer only once the shop has bought it. One that it declines stays unsettled
        // and is returned to the pool below, as are the unselected cards of a row.
        if (Shop()->RequestSoldTempEnhance(offer)) Claim(offer);
    }
    ReturnUnclaimed();
    // Runs after the sale, so the token count already includes it.
    ShowPrices();
    PlaySound("ShopSell");
    PlayExit();
    onRefuse.Raise();
}

void RewardWindow::Decide() {
    isDecided_ = true;
    Owned().Lock();
    ClearOwnFocus();
}

// Marks an offer as settled. From now on the shop is responsible for it. Returns false if it was already settled.
bool RewardWindow::Claim(const Enhancement& offer) {
    // Returns false for an offer that isn't in the list any more, which lets callers try to claim
    // the same one again.
    if (std::erase(unsettled_, offer) == 0) return false;
    RandomPoolManager::Instance()->ReleaseReservedOffer(offer->fromRandomStuffDataID);
    return true;
}

void RewardWindow::ReturnUnclaimed() {
    // Empties the list before the offers are returned, so a second call can't return them twice.
    for (const Enhancement& offer : std::exchange(unsettled_, {})) ReturnOfferToPool(*offer);
}

void RewardWindow::PlayExit() {
    AnimationController& exit = *parts_->animExit;
    // Without a clip there would be no end to wait for, so the window closes right away.
    if (!exit.HasClip(0)) return CloseSelf();
    // Set before the clip starts, because EndExit closes the window only if this has a value. A
    // clip of 0.5 seconds gives 0.75, raised to 1, and one of 2 seconds gives 2.25.
    exitFallback_ = std::max(exit.clips[0]->length + exitFallbackPaddingSeconds, exitFallbackMinSeconds);
    exit.Play(0);
}

void RewardWindow::EndExit() {
    // Ignores the end of a clip that PlayExit didn't start.
    if (exitFallback_) CloseSelf();
}

}  // namespace tallivar
