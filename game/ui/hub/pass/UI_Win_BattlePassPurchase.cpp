/*
 * Offers one battle pass for purchase. Show wraps the pass id in a parameter and opens the window,
 * and OnShowing looks the pass up, borrows its purchase template as offer_, and fills in the price
 * and the button. The button sends the request to BattlePassManager, whose callback closes the
 * window. OnClosed gives the template back.
 */
#include "game/ui/hub/pass/UI_Win_BattlePassPurchase.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/screens/LogicManager.h"
#include "game/Framework/screens/NamedScreens.h"
#include "game/config/enums/GoodsKinds.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/pass/ComBattlePassInstance.h"
#include "game/ui/hub/purse/ComTopBar.h"

namespace tallivar {

void ComBattlePurchaseInstance::Describe(Fields<ComBattlePurchaseInstance>& f) {
    f.Base<UIComponent>();
    f("btnPurchase", &ComBattlePurchaseInstance::btnPurchase);
    f("price", &ComBattlePurchaseInstance::price);
}
REGISTER(ComBattlePurchaseInstance);

void KeshBattlePassPurchaseUIParam::Describe(Fields<KeshBattlePassPurchaseUIParam>& f) {
    f("battlePassID", &KeshBattlePassPurchaseUIParam::battlePassID);
}
REGISTER(KeshBattlePassPurchaseUIParam);

void KeshBattlePassPurchaseParam::Describe(Fields<KeshBattlePassPurchaseParam>& f) {
    f.Base<KeshWindowParam>();
    f("comTopBar", &KeshBattlePassPurchaseParam::comTopBar);
    f("btnClose", &KeshBattlePassPurchaseParam::btnClose);
    f("parentComponent", &KeshBattlePassPurchaseParam::parentComponent);
}
REGISTER(KeshBattlePassPurchaseParam);

std::shared_ptr<UI_Win_BattlePassPurchase> UI_Win_BattlePassPurchase::Instance() {
    return Visitor::Logic()->Singleton<UI_Win_BattlePassPurchase>("UI_Win_BattlePassPurchase");
}
REGISTER_SCREEN(UI_Win_BattlePassPurchase);

void UI_Win_BattlePassPurchase::Show(int battlePassID) {
    const auto param = std::make_shared<KeshBattlePassPurchaseUIParam>();
    param->battlePassID = battlePassID;
    OpenDealt(Instance(), param);
}

void UI_Win_BattlePassPurchase::OnInitialize() {
    Bind(Parts().btnClose, [this] { CloseSelf(); });
}

void UI_Win_BattlePassPurchase::OnShowing(const UIParam& param) {
    Parts().comTopBar->InitTopBar({{StuffType::Token, static_cast<int>(TokenType::Gem)}});
    // Comes before the early returns, so that an offer from an earlier pass can't remain when this
    // one isn't found.
    ReturnPassTemplate(offer_);
    const auto wanted = ParamAs<KeshBattlePassPurchaseUIParam>(param);
    // With a missing parameter or an unknown id, pass is null. The window then has its top bar and
    // close button, but no offer.
    const BattlePassData* pass = wanted ? BattlePassManager::Instance()->GetBattlePassData(wanted->battlePassID) : nullptr;
    if (!pass) return;

    // The cast gives null if the template's component is of another type, and then no price or
    // button is set up.
    offer_ = dynamic_cast<ComBattlePurchaseInstance*>(
        BorrowPassTemplate(pass->Define()->battlePassPurchaseComponentPath, Parts(), *Parts().parentComponent));
    if (!offer_) return;
    ShowPassPrice(*offer_->price, *offer_->btnPurchase, "brass", *pass);
    // Captures the id and a Ref instead of the local pointer and a bare this, because the callback
    // can run after this function has returned. The Ref is tested first, as the window may be gone
    // by then.
    Bind(offer_->btnPurchase, [self = Ref(this), id = pass->battlePassID] {
        BattlePassManager::Instance()->RequestPurchaseBattlePass(id, [self] {
            if (self) self->CloseSelf();
        });
    });
}

void UI_Win_BattlePassPurchase::OnClosed() { ReturnPassTemplate(offer_); }

// The focus begins on the close button, because pressing confirm again and again at a locked reward also leads here.
FocusPage UI_Win_BattlePassPurchase::Page() const {
    // Without an offer there is no purchase button, so the pointer stays null and the close button
    // is still the entry.
    Selectable *const purchase = offer_ ? offer_->btnPurchase.Get() : nullptr, *const close = Parts().btnClose.Get();
    FocusPage page;
    page.entry = close;
    // Down and left both lead to the purchase button, and up and right both lead back, so a move
    // can be undone with the opposite direction.
    page.Add(close, {.down = purchase, .left = purchase});
    page.Add(purchase, {.up = close, .right = close});
    return page;
}

}  // namespace tallivar
