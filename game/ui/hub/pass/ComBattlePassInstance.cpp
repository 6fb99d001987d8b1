/*
 * Binds one pass to a scrolling list of level columns and keeps the level bar, price and shortcut
 * buttons in step with it. RefreshByBattlePassData must come first: it stores the pass, connects
 * the handlers, and starts the scroll to the current level. Refresh then redraws everything from
 * the stored pass, and FollowScrolling updates what depends on the scroll position. Clicks in the
 * columns lead to Claim or AskToPurchaseLevel, which only send requests or open dialogs. After a
 * level is bought, the callback plays the gained experience and ends with another Refresh.
 */
#include "game/ui/hub/pass/ComBattlePassInstance.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Wait.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "engine/ui/places/Rect.h"
#include "game/assets/UILoadManager.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/input/prompts/InputPromptService.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/state/progress/goods/IStuffData.h"
#include "game/ui/components/lists/ListLayout.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/pass/ComLevelBar.h"
#include "game/ui/hub/pass/PassColumn.h"
#include "game/ui/hub/pass/UI_Win_BattlePassPurchase.h"

namespace tallivar {

UIComponent* BorrowPassTemplate(std::string_view name, const Object& owner, SceneObject& parent) {
    SceneObject* object = UILoadManager::instance()->CreateAsset(name, &owner);
    if (!object) return nullptr;
    auto& widget = object->Need<UIComponent>();
    object->SetParent(&parent, Keep::LocalValues);
    object->SetLocalScale(Vec3(1));
    // Position, size, anchors and pivot are copied from the template again, so that neither an
    // earlier use of the pooled object nor the new parent affects the layout.
    if (const Rect* drawn = Rect::Of(widget.Original())) {
        Rect& rect = widget.GetRect();
        rect.SetAnchors(drawn->AnchorMin(), drawn->AnchorMax());
        rect.SetPivot(drawn->Pivot());
        rect.SetSizeDelta(drawn->SizeDelta());
        rect.SetAnchoredPosition(drawn->AnchoredPosition());
    }
    return &widget;
}

void ShowPassPrice(const ComStuffAmount& label, Button& button, std::string_view look, const BattlePassData& pass) {
    // The label is reset first, so a pass without an offer or with an empty price list doesn't
    // keep the amount of the pass shown before. A price in money sets only the text and leaves the
    // button's look alone.
    label.Show(std::nullopt);
    const CommodityVO* offer = CommodityCfg::Instance().GetData(pass.Define()->costID);
    if (!offer) return;
    if (offer->purchaseType == PurchaseType::Money) return SetText(label.txtNum, ToLocalizeStr("125_9", offer->moneyPrice));
    const std::vector<Stuff> price = ZipStuff(offer->costStuffTypeList, offer->costStuffIDList, offer->costStuffNumList);
    if (!price.empty()) label.ShowPrice(price.front(), button, look);
}

void ComBattlePassInstance::Describe(Fields<ComBattlePassInstance>& f) {
    f.Base<UIComponent>();
    f("listLevelReward", &ComBattlePassInstance::listLevelReward);
    f("imageBGExp", &ComBattlePassInstance::imageBGExp);
    f("expbarOffset", &ComBattlePassInstance::expbarOffset);
    f("comLevelBar", &ComBattlePassInstance::comLevelBar);
    f("btnPurchase", &ComBattlePassInstance::btnPurchase);
    f("btnQuickReward", &ComBattlePassInstance::btnQuickReward);
    f("purchasePrice", &ComBattlePassInstance::purchasePrice);
    f("ctrlPurchased", &ComBattlePassInstance::ctrlPurchased);
    f("comNextGrand", &ComBattlePassInstance::comNextGrand);
    f("comFirstUnReward", &ComBattlePassInstance::comFirstUnReward);
    f("iconNextGrand", &ComBattlePassInstance::iconNextGrand);
    f("txtFirstUnReward", &ComBattlePassInstance::txtFirstUnReward);
}
REGISTER(ComBattlePassInstance);

// ---- Updating the display

void ComBattlePassInstance::RefreshByBattlePassData(BattlePassData& pass, bool showButtons) {
    // This must happen before the pass changes: the running animation reads `pass_` at each step
    // and would mix the old steps with the new pass.
    StopAddExpAnimation();
    pass_ = &pass;
    showButtons_ = showButtons;

    listLevelReward->BindRenderer(this, &ComBattlePassInstance::RenderColumn);
    listLevelReward->onScrollUpdate.RemoveAllOf(this);
    listLevelReward->onScrollUpdate.Add(this, &ComBattlePassInstance::FollowScrolling);
    for (const Ref<Button>& button : {btnPurchase, btnQuickReward}) {
        UIRewardFocusUtility::EnsureSelectableSetup(button.Get());
        // The panel can be bound again and again. Without the removal, one click would send a
        // request for each earlier binding, with the old pass IDs.
        button->clicked.RemoveAllOf(this);
    }
    btnPurchase->clicked.Add(this, [id = pass.battlePassID] { UI_Win_BattlePassPurchase::Show(id); });
    btnQuickReward->clicked.Add(this, [id = pass.battlePassID] { BattlePassManager::Instance()->RequestQuickRewardBattlePass(id); });
    ShowIconNamed(comLevelBar->icon, IconOfStuff(StuffType::Token, pass.Define()->needTokenID));

    Refresh();
    // An earlier scroll may still be waiting for its next frame and would move the list to the
    // level of the previous pass.
    firstScroll_.Stop();
    firstScroll_ = UICoroutineManager::instance()->StartManagedCoroutine(ScrollToLevelOnceLaidOut(pass.CurrentLevel));
}

// The level is scrolled to the middle, so that the previous rewards are visible too.
Routine ComBattlePassInstance::ScrollToLevelOnceLaidOut(int level) {
    listLevelReward->ScrollToIndex(level, AlignMode::Center);
    // The list has only just been refilled, so the scroll is repeated a frame later, when the
    // layout has had time to settle. The shortcuts are then chosen for the final position.
    co_await NextFrame();
    listLevelReward->ScrollToIndex(level, AlignMode::Center);
    FollowScrolling();
}

void ComBattlePassInstance::OnDisabled() {
    UIComponent::OnDisabled();
    // Both routines run on the shared coroutine manager and not on this panel, so they are stopped
    // explicitly.
    firstScroll_.Stop();
    StopAddExpAnimation();
}

void ComBattlePassInstance::Refresh() {
    if (!pass_) return;
    RefillList(*listLevelReward, pass_->LevelCount());
    ShowExpProgress(pass_->CurrentLevel, pass_->CurrentExp);
    // Levels count from 0, so the background covers one column more than the level number. At
    // level 3, with columns 100 wide, a padding of 20 and an offset of 65, it is 4 * 100 + 20 + 65
    // = 485 wide.
    const float columns = listLevelReward->itemSize.x * static_cast<float>(pass_->CurrentLevel + 1);
    imageBGExp->SetSize(Horizontal, columns + listLevelReward->padding.x + expbarOffset);

    ShowPassPrice(*purchasePrice, *btnPurchase, "slate", *pass_);
    ctrlPurchased->SetSelectedIndex(pass_->IsPurchased);
    btnPurchase->GetObject().SetActive(showButtons_ && !pass_->IsPurchased);
    btnQuickReward->GetObject().SetActive(showButtons_ && pass_->HasReward());
    FollowScrolling();
}

void ComBattlePassInstance::RenderColumn(UIComponent& item, int level) {
    auto& column = item.Need<ComBattlePassRewardInstance>();
    // The handlers copy the level and the row, so each slot acts on the level it was last drawn
    // for, even though the list reuses its items.
    for (const bool isPrime : {false, true}) column.Slot(isPrime).RefreshItem(*pass_, level, isPrime, [=, this] { Claim(level, isPrime); });
    // An empty function tells the column not to offer the level for sale.
    column.RefreshLevel(*pass_, level, showButtons_ ? [=, this] { AskToPurchaseLevel(level); } : std::function<void()>());
}

void ComBattlePassInstance::FollowScrolling() {
    // Only the horizontal position follows the list; the vertical one stays 0.
    if (const Ref<Rect> content = listLevelReward->content) imageBGExp->SetAnchoredPosition({content->AnchoredPosition().x, 0});

    std::optional<int> grand, unclaimed;
    const int first = listLevelReward->GetFirstVisibleIndex(), last = listLevelReward->GetLastVisibleIndex();
    // The loop runs from the last level towards the visible ones and overwrites its result, so the
    // nearest match remains. If level 7 is the last visible one and 10 and 20 qualify, it finds 20
    // first and ends with 10. Without buttons neither loop runs, and both shortcuts are hidden.
    for (int level = pass_->LevelCount() - 1; showButtons_ && level > last; --level) {
        if (GrandRewardToAdvertise(level)) grand = level;
    }
    // This loop also ends with the nearest match, not the lowest level: with unclaimed rewards at
    // 0 and 2 and level 3 visible first, the result is 2.
    for (int level = 0; showButtons_ && level < first; ++level) {
        if (pass_->CanReward(level, false) || pass_->CanReward(level, true)) unclaimed = level;
    }

    Advertise(*comNextGrand, grand);
    if (const auto reward = grand ? GrandRewardToAdvertise(*grand) : std::nullopt)
        ShowIconNamed(iconNextGrand, IconOfStuff(reward->type, reward->id));
    Advertise(*comFirstUnReward, unclaimed);
    if (unclaimed) SetText(txtFirstUnReward, "{0}", *unclaimed);
}

// Empty if one of the level's grand rewards has been claimed.
std::optional<Stuff> ComBattlePassInstance::GrandRewardToAdvertise(int level) const {
    const BattlePassRewardVO& row = *pass_->LevelRewardDefines()[level];
    if (!row.isNormalGrandReward && !row.isPrimeGrandReward) return std::nullopt;
    if (row.isNormalGrandReward && pass_->IsClaimed(level, false)) return std::nullopt;
    if (row.isPrimeGrandReward && pass_->IsClaimed(level, true)) return std::nullopt;
    // If both rewards are grand, the normal one is shown. The additional one is used only if it
    // alone is marked.
    return pass_->RewardAt(level, !row.isNormalGrandReward);
}

void ComBattlePassInstance::Advertise(Button& advert, std::optional<int> level) {
    advert.GetObject().SetActive(level.has_value());
    // The handler is replaced on each scroll update, as it holds the level to jump to. It is
    // removed before the check, so a hidden button keeps no old target.
    advert.clicked.RemoveAllOf(this);
    if (!level) return;
    advert.clicked.Add(this, [this, level] {
        listLevelReward->ScrollToIndex(*level, AlignMode::Center);
        FollowScrolling();
    });
}

// ---- Claiming and buying. The manager sends a command that updates the window and this panel

void ComBattlePassInstance::Claim(int level, bool isPrime) {
    // The order of the checks decides which message appears. An additional reward of a pass that
    // hasn't been bought always leads to the purchase offer, even if its level hasn't been
    // reached. The ID is copied because the dialog's action runs later, when the panel may show
    // another pass.
    const int id = pass_->battlePassID;
    if (isPrime && !pass_->IsPurchased)
        return UI_Win_NoticeTips::Show(MessageType::NeedPurchaseBattlePassTips, [id] { UI_Win_BattlePassPurchase::Show(id); });
    if (pass_->IsClaimed(level, isPrime)) return UI_Win_NoticeTips::Show(MessageType::AlreadRewarded);
    if (!pass_->CanReward(level, isPrime)) return UI_Win_NoticeTips::Show(MessageType::BattlePassLevelNotEnough);
    BattlePassManager::Instance()->RequestRewardBattlePassLevelRewards(id, level, isPrime);
}

void ComBattlePassInstance::AskToPurchaseLevel(int level) {
    const std::optional<Stuff> price = pass_->NextLevelPrice();
    if (!price) return;
    if (!Price(*price).IsCovered()) return UI_Win_NoticeTips::Show(MessageType::PurchaseCostNotEnough);

    NoticeTipsUIParam question = UI_Win_NoticeTips::NoticeOf(MessageType::PurchaseBattlePassLevelTips);
    question.content1 = ToLocalizeStr(question.key1, AmountOfStuff(price->type, price->id, price->num));
    question.confirmAction = [self = Ref(this), id = pass_->battlePassID, level] {
        BattlePassManager::Instance()->RequestPurchaseBattlePassLevel(id, level, [self, id, level](const BattlePassExpPreview* preview) {
            // The reply can arrive after the panel has gone, been disabled or been given another
            // pass. Playing the steps would then show experience on the wrong bar.
            if (!self || !self->IsActiveAndEnabled() || self->pass_->battlePassID != id) return;
            self->PlayPurchaseLevelExp(preview);
            // The button that was pressed has gone. The next press claims what it brought, and buys nothing else.
            if (!InputPromptService::LastHandPointed()) MoveFocusTo(self->RewardButton(level, false));
        });
    };
    UI_Win_NoticeTips::Show(std::move(question));
}

// ---- Animating gained experience

void ComBattlePassInstance::ShowExpProgress(int level, float exp) const {
    // The last level has no next one to fill towards. With 30 levels the indexes end at 29, so
    // level 29 shows the maximum, and level 28 is the last whose required experience is read from
    // its row.
    if (level >= pass_->LevelCount() - 1) return comLevelBar->SetMaxState();
    comLevelBar->SetProgress(exp, static_cast<float>(pass_->LevelRewardDefines()[level]->exp));
    comLevelBar->SetNextLevel(level + 1);
}

void ComBattlePassInstance::PlayPurchaseLevelExp(const BattlePassExpPreview* preview) {
    StopAddExpAnimation();
    // The columns and buttons show the new state at once, and only the bar goes back to replay the
    // gain. Without a preview this refresh is all that happens.
    Refresh();
    if (preview) purchaseAnimation_ = UICoroutineManager::instance()->StartManagedCoroutine(PlayAddExp(*preview));
}

Routine ComBattlePassInstance::PlayAddExp(BattlePassExpPreview preview) {
    for (const BattlePassExpStep& step : preview.Steps) {
        ShowExpProgress(step.LevelIndex, step.FromExp);
        if (step.LevelExp > 0) {
            comLevelBar->PlayAddExp(step.FromExp, step.ToExp, step.LevelExp);
            // The wait is slightly longer than the tween, so that the bar reaches its end value
            // before the tween is stopped. Both use real time and keep the same pace if the game
            // is slowed or paused.
            co_await RealSeconds(ComLevelBar::AddExpAnimDuration + 0.02f);
            comLevelBar->StopAddExpTween();
        }
        if (!step.IsLevelUp) continue;
        ShowExpProgress(step.LevelIndex + 1, 0);
        comLevelBar->PlayLevelUpPunch();
        co_await RealSeconds(LevelUpAnimInterval);
    }
    // The bar returns to the pass's actual state, whatever the last step showed.
    Refresh();
}

void ComBattlePassInstance::StopAddExpAnimation() {
    purchaseAnimation_.Stop();
    // Stopping the routine doesn't end a tween that it has already started, which would keep
    // writing to the bar.
    if (comLevelBar) comLevelBar->StopAddExpTween();
}

}  // namespace tallivar
