#include "game/ui/battle/flow/UI_Win_QuickPurchaseFodder.h"

#include <functional>
#include <memory>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "engine/ui/drawing/Picture.h"
#include "game/Framework/screens/KeshScreen.h"
#include "game/Framework/screens/KeshWindow.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/common/Lists.h"
#include "game/common/text/I18n.h"
#include "game/config/enums/MessageType.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/state/progress/goods/Price.h"
#include "game/state/progress/goods/ShopManager.h"
#include "game/state/progress/goods/SpriteManager.h"
#include "game/ui/battle/flow/RunWindow.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/hub/dialogs/UI_Win_NoticeTips.h"

namespace tallivar {

void KeshQuickPurchaseFodderParam::Describe(Fields<KeshQuickPurchaseFodderParam>& f) {
    f.Base<KeshWindowParam>();
    f("iconCommodity", &KeshQuickPurchaseFodderParam::iconCommodity);
    f("iconCostFirstStuff", &KeshQuickPurchaseFodderParam::iconCostFirstStuff);
    f("txtCommodityDesc", &KeshQuickPurchaseFodderParam::txtCommodityDesc);
    f("txtCostFirstStuffNum", &KeshQuickPurchaseFodderParam::txtCostFirstStuffNum);
    f("btnConfirm", &KeshQuickPurchaseFodderParam::btnConfirm);
    f("btnCancle", &KeshQuickPurchaseFodderParam::btnCancle);
}
REGISTER(KeshQuickPurchaseFodderParam);

REGISTER_SCREEN(UI_Win_QuickPurchaseFodder);

void UI_Win_QuickPurchaseFodder::ShowPurchaseCommodity(int commodityID, std::function<void()> onConfirm, std::function<void()> onCancel) {
    const auto offer = std::make_shared<QuickPurchaseFodderUIParam>();
    offer->commodity = CommodityCfg::Instance().GetData(commodityID);
    if (!offer->commodity) return Log::Error("There is no commodity {0}", commodityID);
    offer->onConfirm = std::move(onConfirm);
    offer->onCancel = std::move(onCancel);
    Open(offer);
}

void UI_Win_QuickPurchaseFodder::OnInitialize() {
    Parts().btnConfirm->clicked.Add(this, &UI_Win_QuickPurchaseFodder::Confirm);
    Parts().btnCancle->clicked.Add(this, &UI_Win_QuickPurchaseFodder::Cancel);
}

void UI_Win_QuickPurchaseFodder::OnShowing(const UIParam& param) {
    offer_ = ParamAs<QuickPurchaseFodderUIParam>(param);
    if (!offer_) return;
    const CommodityVO& row = *offer_->commodity;
    SpriteManager& icons = *SpriteManager::Instance();
    Parts().iconCommodity->SetSprite(icons.GetSprite(row.icon));
    SetText(Parts().txtCommodityDesc, ToLocalizeStr(row.describe));

    const Stuff cost = GetValueFromArray(ZipStuff(row.costStuffTypeList, row.costStuffIDList, row.costStuffNumList), 0);
    Parts().iconCostFirstStuff->SetSprite(icons.GetSprite(cost.type, cost.id));
    SetText(Parts().txtCostFirstStuffNum, "{0}", cost.num);
    Parts().btnConfirm->SetLook(Price(cost).IsCovered() ? "price" : "dear");
}

// The focus doesn't begin on the button that pays, because pressing confirm again and again at "Get up?" also leads here.
void UI_Win_QuickPurchaseFodder::OnShowed() { FocusUnlessTouched(Parts().btnCancle.Get()); }

void UI_Win_QuickPurchaseFodder::Confirm() {
    const std::shared_ptr<QuickPurchaseFodderUIParam> offer = offer_;
    if (!offer) return;
    const CommodityVO& row = *offer->commodity;
    if (!ShopManager::Instance()->CanCost(row.costStuffTypeList, row.costStuffIDList, row.costStuffNumList)) {
        return UI_Win_NoticeTips::Show(MessageType::PurchaseCostNotEnough);
    }
    if (offer->onConfirm) offer->onConfirm();
    CloseSelf();
}

void UI_Win_QuickPurchaseFodder::Cancel() {
    if (const std::shared_ptr<QuickPurchaseFodderUIParam> offer = offer_; offer && offer->onCancel) offer->onCancel();
    CloseSelf();
}

}  // namespace tallivar
