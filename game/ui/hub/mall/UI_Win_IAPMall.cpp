#include "game/ui/hub/mall/UI_Win_IAPMall.h"

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/services/playtime/AntiAddictionSystem.h"
#include "game/state/progress/IAPDataManager.h"
#include "game/state/settings/UserData.h"
#include "game/ui/components/lists/UIListComponent.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/LocalizationLabel.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {
namespace {

// The play-time rules expect amounts in fen, a hundredth of a yuan.
void PayIfAllowed(float yuan, FunctionRef<void()> deliver) {
    const int amount = RoundToInt(yuan * 100);
    if (!AntiAddictionSystem::Instance()->CheckPayAvailable(amount)) return;
    deliver();
    AntiAddictionSystem::Instance()->RecordPayAmount(amount);
}

}  // namespace

void RechargeItemForm::Describe(Fields<RechargeItemForm>& f) {
    f("image_Icon", &RechargeItemForm::image_Icon);
    f("local_Num", &RechargeItemForm::local_Num);
    f("local_ExtraNum", &RechargeItemForm::local_ExtraNum);
    f("txt_Price", &RechargeItemForm::txt_Price);
}
REGISTER(RechargeItemForm);

void RechargeItemForm::SetIAPInfo(const IAPData& data) const {
    image_Icon->SetSprite(data.icon);
    SetText(local_Num, "{0}", data.rechargeNum);
    SetText(local_ExtraNum, "+{0}", data.extraRechargeNum);
    local_ExtraNum->GetObject().SetActive(data.extraRechargeNum > 0);
    SetText(txt_Price, "￥{0}", data.price);
}

void ClockInItemForm::Describe(Fields<ClockInItemForm>& f) {
    f("local_Day", &ClockInItemForm::local_Day);
    f("local_Num", &ClockInItemForm::local_Num);
    f("local_Status", &ClockInItemForm::local_Status);
    f("image_Wait", &ClockInItemForm::image_Wait);
    f("image_Wire", &ClockInItemForm::image_Wire);
    f("image_Complete", &ClockInItemForm::image_Complete);
    f("image_Over", &ClockInItemForm::image_Over);
    f("clockInStatusKey", &ClockInItemForm::clockInStatusKey);
}
REGISTER(ClockInItemForm);

void ClockInItemForm::SetClockInInfo(const ClockInData& data, int status) const {
    SetText(local_Day, "{0}", data.day);
    SetText(local_Num, "{0}", data.addNum);
    if (status >= 0 && status < std::ssize(clockInStatusKey)) local_Status->ChangeLocalization(clockInStatusKey[status]);
    image_Wait->SetActive(status == 0);
    image_Wire->SetActive(status == 1);
    image_Complete->SetActive(status == 2);
    image_Over->SetActive(status > 1);
    GetObject().SetLocalScale(Vec3(status == 1 ? 1.1f : 1));
}

void KeshIAPMallParam::Describe(Fields<KeshIAPMallParam>& f) {
    f.Base<KeshWindowParam>();
    f("ctrlTab", &KeshIAPMallParam::ctrlTab);
    f("listRecharge", &KeshIAPMallParam::listRecharge);
    f("button_Recharge", &KeshIAPMallParam::button_Recharge);
    f("button_ClockIn", &KeshIAPMallParam::button_ClockIn);
    f("button_Close", &KeshIAPMallParam::button_Close);
    f("button_AddShow", &KeshIAPMallParam::button_AddShow);
    f("lcoal_AddShow", &KeshIAPMallParam::lcoal_AddShow);
    f("button_ExtraReviveCard", &KeshIAPMallParam::button_ExtraReviveCard);
    f("button_BuyExtraReviveCard", &KeshIAPMallParam::button_BuyExtraReviveCard);
    f("button_BuyExtraReviveCardPageBlackBackground", &KeshIAPMallParam::button_BuyExtraReviveCardPageBlackBackground);
    f("txt_PayPrice", &KeshIAPMallParam::txt_PayPrice);
    f("reviveCardPrice", &KeshIAPMallParam::reviveCardPrice);
    f("nothingHere", &KeshIAPMallParam::nothingHere);
}
REGISTER(KeshIAPMallParam);

std::shared_ptr<UI_Win_IAPMall> UI_Win_IAPMall::Instance() { return Visitor::Logic()->Singleton<UI_Win_IAPMall>("UI_Win_IAPMall"); }
REGISTER_SCREEN(UI_Win_IAPMall);

void UI_Win_IAPMall::OnInitialize() {
    const KeshIAPMallParam& parts = Parts();
    Bind(parts.button_Close, [this] { CloseSelf(); });
    Bind(parts.button_Recharge, [this] { Parts().ctrlTab->SetSelectedIndex(0); });
    Bind(parts.button_ClockIn, [this] { Parts().ctrlTab->SetSelectedIndex(1); });
    Bind(parts.button_AddShow, [this] { ShowBanner(std::nullopt); });
    Bind(parts.button_ExtraReviveCard, [this] { ShowReviveCardPage(true); });
    Bind(parts.button_BuyExtraReviveCard, [this] { BuyReviveCard(); });
    Bind(parts.button_BuyExtraReviveCardPageBlackBackground, [this] { ShowReviveCardPage(false); });

    SetText(parts.txt_PayPrice, "￥{0}", parts.reviveCardPrice);
    if (Visitor::UserData()->GetIsShowingChargeAnim()) ShowBanner(Visitor::UserData()->GetShowingChargeCount());
}

void UI_Win_IAPMall::OnShowing(const UIParam& param) {
    const auto wish = ParamAs<IAPMallUIParam>(param);
    Parts().ctrlTab->SetSelectedIndex(wish && wish->needClockIn);
    ShowReviveCardPage(wish && wish->needOpenPurchaseExtraReviveCardPage);

    const std::vector<IAPData>& offers = IAPPayDataSetting::instance()->IAPDatas;
    Parts().nothingHere->SetActive(offers.empty());
    Parts().listRecharge->Rebuild(static_cast<int>(offers.size()), [&](int index, SceneObject& row) {
        row.Need<RechargeItemForm>().SetIAPInfo(offers[index]);
        Bind(row.Need<Button>(), [this, offer = offers[index]] { PayIAPCoin(offer); });
    });
}

void UI_Win_IAPMall::PayIAPCoin(const IAPData& data) const {
    PayIfAllowed(data.price, [&] {
        Log::Info("未实现-这里应该增加付费代币");  // not implemented: the paid currency should be added here
        ShowBanner(data.rechargeNum + data.extraRechargeNum);
    });
}

void UI_Win_IAPMall::ShowBanner(std::optional<int> added) const {
    Parts().button_AddShow->GetObject().SetActive(added.has_value());
    Visitor::UserData()->SetIsShowingChargeAnim(added.has_value());
    if (!added) return;
    SetText(Parts().lcoal_AddShow, "+{0}", *added);
    Visitor::UserData()->SetShowingChargeCount(*added);
}

void UI_Win_IAPMall::ShowReviveCardPage(bool shown) const {
    const bool isBought = IAPDataManager::Instance()->PurchasedReviveCard();
    Parts().button_BuyExtraReviveCardPageBlackBackground->GetObject().SetActive(shown && !isBought);
    Parts().button_ExtraReviveCard->SetInteractable(!isBought);
}

void UI_Win_IAPMall::BuyReviveCard() const {
    PayIfAllowed(static_cast<float>(Parts().reviveCardPrice), [this] {
        IAPDataManager::Instance()->SetPurchasedReviveCard(true);
        ShowReviveCardPage(false);
    });
}

FocusPage UI_Win_IAPMall::Page() const {
    const KeshIAPMallParam& parts = Parts();
    FocusPage page;
    page.entry = FirstUsable({parts.button_AddShow.Get(), parts.button_BuyExtraReviveCard.Get()});
    if (page.entry) {
        page.Add(page.entry, {});
        return page;
    }
    const std::vector<Selectable*> offers = ButtonsOf(*parts.listRecharge);
    page.entry = parts.button_Recharge.Get();
    page.AddRow(std::array<Selectable*, 3>{page.entry, parts.button_ClockIn.Get(), parts.button_ExtraReviveCard.Get()},
                {.down = offers.empty() ? nullptr : offers.front()});
    page.AddColumn(offers, {.up = page.entry});
    return page;
}

}  // namespace tallivar
