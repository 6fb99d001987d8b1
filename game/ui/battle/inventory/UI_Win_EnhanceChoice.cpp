/*
 * Runs the window in which the player takes or sells one of several enhancements. OnShowing turns
 * each entry of the parameter into a card whose button leads to Choose, which sells the
 * enhancement, joins it, or first opens a panel to compare it with the owned one. In that panel
 * the new card confirms through Join and the old card goes back to the list. The tween in motion_
 * moves between list and panel, and the panel takes no input while it runs.
 */
#include "game/ui/battle/inventory/UI_Win_EnhanceChoice.h"

#include "engine/core/fields/Fields.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/screens/WindowManager.h"
#include "game/Framework/ticks/UpdateRunner.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/enhancements/BaseEnhanceTemplate.h"
#include "game/battle/buffs/enhancements/EnhanceManager.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/focus/SelectFormsManager.h"

namespace tallivar {
namespace {

// Opening the comparison uses both one after the other, 0.3 + 0.5 = 0.8 seconds. Going back uses
// just the move.
constexpr float choiceMoveSeconds = 0.3f, choiceFadeSeconds = 0.5f;

}  // namespace

void KeshEnhanceChoiceParam::Describe(Fields<KeshEnhanceChoiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("list", &KeshEnhanceChoiceParam::list);
    f("enhanceSelectCanvasGroup", &KeshEnhanceChoiceParam::enhanceSelectCanvasGroup);
    f("enhanceReplaceCanvasGroup", &KeshEnhanceChoiceParam::enhanceReplaceCanvasGroup);
    f("newEnhanceChoiceForm", &KeshEnhanceChoiceParam::newEnhanceChoiceForm);
    f("oldEnhanceChoiceForm", &KeshEnhanceChoiceParam::oldEnhanceChoiceForm);
    f("confirmClickAudioId", &KeshEnhanceChoiceParam::confirmClickAudioId).Mark(AudioId);
    f("otherClickAudioId", &KeshEnhanceChoiceParam::otherClickAudioId).Mark(AudioId);
}
REGISTER(KeshEnhanceChoiceParam);

std::shared_ptr<UI_Win_EnhanceChoice> UI_Win_EnhanceChoice::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_EnhanceChoice>("UI_Win_EnhanceChoice");
}
REGISTER_SCREEN(UI_Win_EnhanceChoice);

void UI_Win_EnhanceChoice::OnShowing(const UIParam& param) {
    choice_ = ParamAs<EnhanceChoiceUIParam>(param);
    // An empty parameter stands in for a missing or different one, so the code below can read
    // choice_ without a check. The list is then empty.
    if (!choice_) choice_ = std::make_shared<EnhanceChoiceUIParam>();
    // This is off just for a selection that has at least one entry. Selling and an empty list turn
    // it on.
    WindowParam()->modalControlExit = choice_->choiceType == EnhanceChoiceType::Sell || choice_->enhanceInfos.empty();
    // Returns to the list, in case the window was last closed while the comparison was open.
    ShowPanel(false);

    WindowParam()->list->Rebuild(static_cast<int>(choice_->enhanceInfos.size()), [&](int index, SceneObject& item) {
        const Entry& entry = choice_->enhanceInfos[index];
        auto& card = item.Need<EnhanceChoiceForm>();
        card.SetEnhanceInfo(entry.offered, entry.owned.get(), choice_->choiceType);
        card.SetOnChoose([this, entry, &card] { Choose(entry, card); });
    });
    UpdateRunner::instance()->AddUpdateable(this);
}

void UI_Win_EnhanceChoice::OnClosing() {
    // The callbacks of a running tween use this window and its panel, so it must not run on after
    // closing.
    motion_.Kill();
    cardInfo_.Release();
    // Uses CurrentInstance and a check, since the runner may already be gone when the window
    // closes.
    if (UpdateRunner* runner = UpdateRunner::CurrentInstance()) runner->RemoveUpdateable(this);
}

void UI_Win_EnhanceChoice::HandleUpdate(float) {
    // While another window is in charge, the focus counts as none, so cardInfo_ gets null instead
    // of a card.
    const Selectable* focus = Visitor::Window()->WindowInCharge() == this ? SelectFormsManager::CurrentSelect() : nullptr;
    cardInfo_.Update(focus ? focus->GetObject().InParents<EnhanceChoiceForm>() : nullptr);
}

// ---- Choosing

void UI_Win_EnhanceChoice::Choose(const Entry& entry, EnhanceChoiceForm& card) {
    if (!IsOpen() || !choice_->enhanceManager) return;
    // Told about the click before anything is settled, so for a replacement it runs when the
    // comparison opens and not when it is confirmed.
    if (choice_->onExecute) choice_->onExecute(choice_->choiceType);

    if (choice_->choiceType == EnhanceChoiceType::Sell) return Sell(entry);
    if (ReplacesOtherSeries(*entry.offered, entry.owned.get())) return ShowReplacement(entry, card);
    Join(entry);
}

void UI_Win_EnhanceChoice::Join(const Entry& entry) {
    // Checked again because the confirm button of the comparison calls this directly, without
    // passing through Choose.
    if (!IsOpen()) return;
    PlaySound(WindowParam()->confirmClickAudioId);
    // Decides again by the series, as both paths end here. Owned ice and offered fire lead to
    // ReplaceEnhance, while fire on top of fire leads to JoinEnhance.
    if (ReplacesOtherSeries(*entry.offered, entry.owned.get()))
        choice_->enhanceManager->ReplaceEnhance(entry.offered, entry.owned.get());
    else
        choice_->enhanceManager->JoinEnhance(entry.offered);
    CloseSelf();
}

void UI_Win_EnhanceChoice::Sell(const Entry& entry) {
    PlaySound(WindowParam()->confirmClickAudioId);
    // Adds the price to the coins on display: 120 coins and a price of 35 give 155. When selling,
    // `offered` is the enhancement that the hero gives away.
    SetBattleViewCoinNum(BattleViewCoinNum() + entry.offered->CurrentSellCost());
    choice_->enhanceManager->RemoveEnhance(entry.offered.get());
    CloseSelf();
}

// ---- Replacing

void UI_Win_EnhanceChoice::ShowPanel(bool replacement) const {
    // Exactly one of the two groups is active after this call.
    WindowParam()->enhanceSelectCanvasGroup->GetObject().SetActive(!replacement);
    WindowParam()->enhanceReplaceCanvasGroup->GetObject().SetActive(replacement);
}

// The offer moves from the list to the panel, and the owned enhancement appears beside it.
void UI_Win_EnhanceChoice::ShowReplacement(const Entry& entry, EnhanceChoiceForm& card) {
    PlaySound(WindowParam()->otherClickAudioId);
    // Replaces the listener, so that opening the same offer again only shows the panel.
    card.SetOnChoose([this, entry, &card] { ShowReplacement(entry, card); });
    // Remembers where the card sits in the list. The offer starts its move there, and GoBack
    // returns it to the same place.
    const Vec3 listPosition = card.GetObject().Position();
    EnhanceChoiceForm &offered = *WindowParam()->newEnhanceChoiceForm, &owned = *WindowParam()->oldEnhanceChoiceForm;
    offered.SetEnhanceInfo(entry.offered, entry.owned.get());
    offered.SetChooseLabel(EnhanceChoiceForm::ChooseLabel::ConfirmReplace);
    // The confirm button skips Choose, so neither onExecute nor the check for another series can
    // open the panel a second time.
    offered.SetOnChoose([this, entry] { Join(entry); });
    owned.SetEnhanceInfo(entry.owned);
    owned.SetOnChoose([this, listPosition] { GoBack(listPosition); });

    ShowPanel(true);
    Group& panel = *WindowParam()->enhanceReplaceCanvasGroup;
    // Blocks clicks until the last step of the sequence, so the player can't confirm or go back
    // while the cards still move.
    panel.SetInteractable(false);
    offered.GetObject().SetPosition(listPosition);
    owned.Need<Group>().SetAlpha(0);
    // The card first moves to the anchored position 0 and then the owned one fades in. Unscaled
    // time is needed because this window asks for the game to be paused.
    motion_ = Sequence()
                  .Append(Move(offered.GetRect(), Vec2(0), choiceMoveSeconds))
                  .Append(Fade(owned.Need<Group>(), 1, choiceFadeSeconds))
                  .Then([&panel] { panel.SetInteractable(true); })
                  .Target(panel)
                  .Unscaled();
}

void UI_Win_EnhanceChoice::GoBack(Vec3 listPosition) {
    PlaySound(WindowParam()->otherClickAudioId);
    // Stays off after the way back, until the next ShowReplacement has played its sequence to the
    // end.
    WindowParam()->enhanceReplaceCanvasGroup->SetInteractable(false);
    WindowParam()->oldEnhanceChoiceForm->Need<Group>().SetAlpha(0);
    // The list reappears when the card has arrived, so the switch from panel to list happens with
    // the card in its old place.
    motion_ = Move(WindowParam()->newEnhanceChoiceForm->GetObject(), listPosition, choiceMoveSeconds).Unscaled().Then([this] {
        ShowPanel(false);
    });
}

}  // namespace tallivar
