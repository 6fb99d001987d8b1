#include "game/ui/battle/flow/UI_Win_ReviveChoice.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/Skin.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/Framework/ticks/BattleFlags.h"
#include "game/battle/Needs.h"
#include "game/battle/buffs/BuffManager.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/enums/MessageType.h"
#include "game/config/enums/RunKinds.h"
#include "game/config/rows/NoticeTables.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/records/VSBattleDataController.h"
#include "game/run/registries/VSEnemyTotalController.h"
#include "game/state/progress/FodderManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/goods/ShopManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/battle/flow/UI_Win_QuickPurchaseFodder.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/SelectFormsManager.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/hub/dialogs/UI_Win_MessageTip.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"
#include "game/ui/hub/purse/ComTopBar.h"

namespace tallivar {

namespace {

int ReviveTicketID() { return TallivarGameConfigSetting::instance()->PurchaseReviveFodderID; }

bool HasReviveTicket() { return FodderManager::Instance()->Owned(ReviveTicketID()) > 0; }

bool CanBuyReviveTicket() {
    const CommodityVO* offer = CommodityCfg::Instance().GetData(TallivarGameConfigSetting::instance()->PurchaseReviveFodderCommodity);
    return offer && ShopManager::Instance()->CanCost(offer->costStuffTypeList, offer->costStuffIDList, offer->costStuffNumList);
}

void OfferReviveTicket() {
    UI_Win_NoticeTips::Show(MessageType::FodderShortageTips, [] {
        const int commodity = TallivarGameConfigSetting::instance()->PurchaseReviveFodderCommodity;
        UI_Win_QuickPurchaseFodder::ShowPurchaseCommodity(
            commodity, [commodity] { ShopManager::Instance()->RequestPurchaseCommodity(commodity, {}, {}); });
    });
}

// ReviveHandle also ends the pause that began with the hero's death.
void ReviveHero(CharacterTotalController& hero, BattleSession& run) {
    hero.GetObject().SetActive(true);
    hero.ReviveHandle(1);
    hero.buffManager->AddBuff(TallivarGameConfigSetting::instance()->reviveImmBuffID, nullptr);
    run.Total->ResetAllTarget();
}

}  // namespace

void ReviveChoiceForm::Describe(Fields<ReviveChoiceForm>& f) {
    f("image_Icon", &ReviveChoiceForm::image_Icon);
    f("imageFodderIcon", &ReviveChoiceForm::imageFodderIcon);
    f("txtName", &ReviveChoiceForm::txtName);
    f("txtLessTime", &ReviveChoiceForm::txtLessTime);
    f("txtFodder", &ReviveChoiceForm::txtFodder);
    f("ctrlActive", &ReviveChoiceForm::ctrlActive);
    f("ctrlNeedFodder", &ReviveChoiceForm::ctrlNeedFodder);
    f("clickable", &ReviveChoiceForm::clickable);
    f("inActiveTips", &ReviveChoiceForm::inActiveTips);
}
REGISTER(ReviveChoiceForm);

void ReviveChoiceForm::SetReviveInfo(ReviveType type) {
    type_ = type;
    if (const ReviveVO* row = ReviveCfg::Instance().GetData(type)) {
        image_Icon->SetSprite(SpriteManager::Instance()->GetSprite(row->icon));
        SetText(txtName, ToLocalizeStr(row->name));
    }
    imageFodderIcon->SetSprite(SpriteManager::Instance()->GetSprite(StuffType::Fodder, ReviveTicketID()));
    txtFodder->SetColour(Skin::Get().ColourNamed(HasReviveTicket() ? "paper" : "warning"));
    RefreshByCustomData(txtLessTime, GetRemainReviveTimes());
    ctrlActive->SetSelectedIndex(GetRemainReviveTimes() < 1);
    ctrlNeedFodder->SetSelectedIndex(type == ReviveType::SpecialMissionTicket);
}

int ReviveChoiceForm::GetRemainReviveTimes() const {
    const BattleSession* run = VSBattleManager::CurrentSession();
    if (!run) return 0;
    const auto kind = std::ranges::find(run->Data->reviveDatas, type_, &ReviveData::type);
    return kind == run->Data->reviveDatas.end() ? 0
                                                : std::max(0, kind->currentTimes.FinalValue() - GetData(run->Data->usedReviveTimes, type_));
}

void KeshReviveChoiceParam::Describe(Fields<KeshReviveChoiceParam>& f) {
    f.Base<KeshWindowParam>();
    f("reviveChoicePrefab", &KeshReviveChoiceParam::reviveChoicePrefab);
    f("button_Close", &KeshReviveChoiceParam::button_Close);
    f("topbar", &KeshReviveChoiceParam::topbar);
    f("exitTipsKey", &KeshReviveChoiceParam::exitTipsKey);
}
REGISTER(KeshReviveChoiceParam);

REGISTER_SCREEN(UI_Win_ReviveChoice);

void UI_Win_ReviveChoice::OnInitialize() { Parts().button_Close->clicked.Add(this, &UI_Win_ReviveChoice::AskToLeave); }

void UI_Win_ReviveChoice::OnShowing(const UIParam& param) {
    const auto argument = ParamAs<ReviveChoiceUIParam>(param);
    onReviveAction_ = argument ? argument->onReviveAction : nullptr;

    forms_.ReturnAll();
    for (const ReviveType type : {ReviveType::OutSide, ReviveType::SpecialMissionTicket}) {
        ReviveChoiceForm& form = forms_.Take(Parts().reviveChoicePrefab);
        form.SetReviveInfo(type);
        form.clickable->clicked.RemoveAllOf(this);
        form.clickable->clicked.Add(this, [this, &form] { ConfirmToRevive(form); });
    }
    Parts().topbar->InitTopBar({{StuffType::Token, static_cast<int>(TokenType::Gem)}, {StuffType::Fodder, ReviveTicketID()}});
}

void UI_Win_ReviveChoice::OnResume() {
    for (const Ref<ReviveChoiceForm>& form : forms_.Taken()) form->SetReviveInfo(form->Type());
    // The window also resumes after a floating tip. In that case the focus must not change.
    if (!SelectFormsManager::IsWithin(*Asset())) FocusUnlessTouched(Entry());
}

// Returns the first type that can be used, also if its ticket must be bought first. If there is none, returns the close button.
Selectable* UI_Win_ReviveChoice::Entry() const {
    const bool hasTicket = HasReviveTicket() || CanBuyReviveTicket();
    for (const Ref<ReviveChoiceForm>& form : forms_.Taken()) {
        if (form->GetRemainReviveTimes() > 0 && (hasTicket || form->Type() != ReviveType::SpecialMissionTicket))
            return form->clickable.Get();
    }
    return Parts().button_Close.Get();
}

bool UI_Win_ReviveChoice::TryHandleNavigation(Vec2 direction) {
    std::vector<Selectable*> choices;
    for (const Ref<ReviveChoiceForm>& form : forms_.Taken()) choices.push_back(form->clickable.Get());
    Selectable* const close = Parts().button_Close.Get();
    FocusPage page;
    page.AddRow(choices, {.down = close});
    page.Add(close, {.up = choices.back(), .left = choices.front(), .right = choices.back()});
    page.entry = Entry();
    page.MoveFocus(direction);
    return true;
}

// This closes the window, so that a second choice is ignored.
void UI_Win_ReviveChoice::ConfirmToRevive(ReviveChoiceForm& form) {
    if (!IsOpen()) return;
    if (form.GetRemainReviveTimes() < 1) return UI_Win_MessageTip::Refuse(ToLocalizeStr(form.inActiveTips));
    if (form.Type() == ReviveType::SpecialMissionTicket) {
        if (!HasReviveTicket()) return OfferReviveTicket();
        FodderManager::Instance()->Cost(ReviveTicketID(), 1);
    }

    BattleSession& run = *VSBattleManager::CurrentSession();
    ++run.Data->usedReviveTimes[form.Type()];
    form.SetReviveInfo(form.Type());
    if (onReviveAction_) onReviveAction_();
    CloseSelf();
    ReviveHero(*Ref(RoleAssetManager::Hero()), run);
}

void UI_Win_ReviveChoice::AskToLeave() {
    if (!IsOpen()) return;
    NoticeTipsUIParam question;
    question.key1 = Parts().exitTipsKey;
    question.needCancel = true;
    question.confirmAction = [] {
        BattleFlags::Now().isStartBattle = false;
        VSBattleManager::instance()->Pause(VSBattleManager::PauseSourcePlayerDeadTimeline, false);
        Instance()->CloseSelf();
    };
    UI_Win_NoticeTips::Show(std::move(question));
}

void OpenReviveChoiceWindow() { UI_Win_ReviveChoice::Open(); }

}  // namespace tallivar
