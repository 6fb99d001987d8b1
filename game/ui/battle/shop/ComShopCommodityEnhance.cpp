#include "game/ui/battle/shop/ComShopCommodityEnhance.h"

#include "engine/core/fields/Fields.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/controls/Button.h"
#include "game/presentation/sound/AudioSystem.h"
#include "game/run/loot/CommodityData.h"
#include "game/ui/battle/cards/ComEnhanceDes.h"
#include "game/ui/battle/shop/ShopWidgets.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

void ComShopCommodityEnhance::Describe(Fields<ComShopCommodityEnhance>& f) {
    f("comEnhanceDes", &ComShopCommodityEnhance::comEnhanceDes);
    f("btnPurchase", &ComShopCommodityEnhance::btnPurchase);
    f("btnLock", &ComShopCommodityEnhance::btnLock);
    f("txtPrice", &ComShopCommodityEnhance::txtPrice);
    f("purchasedMask", &ComShopCommodityEnhance::purchasedMask);
    f("stamp", &ComShopCommodityEnhance::stamp);
    f("lockedFrame", &ComShopCommodityEnhance::lockedFrame);
    f("dearShade", &ComShopCommodityEnhance::dearShade);
}
REGISTER(ComShopCommodityEnhance);

void ComShopCommodityEnhance::OnCreated() {
    btnPurchase->clicked.Add(this, [this] { TryInvokePurchase(); });
    btnLock->Need<Button>().clicked.Add(this, [this] { TryToggleLock(); });
}

bool ComShopCommodityEnhance::IsForSale() const { return data_ && !data_->isPurchased; }

Selectable* ComShopCommodityEnhance::GetPrimarySelectable() { return Get<Button>(); }

void ComShopCommodityEnhance::Refresh(std::shared_ptr<CommodityData> offer, int tokens) {
    const bool isJustBought = offer && offer == data_ && offer->isPurchased && !purchasedMask->IsActiveSelf();
    data_ = std::move(offer);
    SetSlotVisible(data_ != nullptr);
    btnPurchase->GetObject().SetActive(IsForSale());
    btnLock->GetObject().SetActive(IsForSale());
    purchasedMask->SetActive(data_ && data_->isPurchased);
    if (!data_) return comEnhanceDes->Refresh(nullptr);

    comEnhanceDes->showsGain = IsForSale();
    comEnhanceDes->Refresh(data_->commodity);

    const bool isDear = IsForSale() && tokens < data_->Price();
    SetText(txtPrice, "{0}", data_->Price());
    btnPurchase->SetLook(isDear ? "dear" : "price");
    dearShade->SetActive(isDear);
    ShowLock();

    if (isJustBought) Scale(*stamp, Vec3(1), 0.12f).From(Vec3(1.6f)).EndAt(Vec3(1)).Ease(Ease::QuadIn).Unscaled();
}

void ComShopCommodityEnhance::SetSlotVisible(bool visible) {
    Group& group = Need<Group>();
    group.SetAlpha(visible ? 1 : 0);
    group.SetInteractable(visible);
    group.SetBlocks(visible);
}

void ComShopCommodityEnhance::ShowLock() {
    btnLock->SetState(data_->isLocked);
    lockedFrame->SetActive(data_->isLocked && IsForSale());
}

bool ComShopCommodityEnhance::TryInvokePurchase() {
    if (!IsForSale()) {
        PlaySound("UIRefuse");
        return false;
    }
    onPurchase.Raise(*this);
    return true;
}

bool ComShopCommodityEnhance::TryToggleLock() {
    if (!IsForSale()) return false;
    data_->isLocked = !data_->isLocked;
    ShowLock();
    PlaySound("ShopLock");
    return true;
}

}  // namespace tallivar
