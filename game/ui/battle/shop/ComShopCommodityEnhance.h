#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/ui/components/press/UIButton.h"

namespace tallivar {

class BtnLock;
class ComEnhanceDes;
class Label;
struct CommodityData;

// Makes the card on the same object one of the shop's offers: with a price, a padlock, and a stamp once it is bought.
class ComShopCommodityEnhance final : public Component, public IUIPrimarySelectableProvider {
public:
    static void Describe(Fields<ComShopCommodityEnhance>& f);

    Ref<ComEnhanceDes> comEnhanceDes;
    Ref<Button> btnPurchase;
    Ref<BtnLock> btnLock;
    Ref<Label> txtPrice;
    Ref<SceneObject> purchasedMask, stamp, lockedFrame, dearShade;

    // The buy button has been pressed. It stays pressable when the tokens don't cover the price, so that the shop can say why not.
    Event<ComShopCommodityEnhance&> onPurchase;

    // Without an offer the card is invisible and can't be used.
    void Refresh(std::shared_ptr<CommodityData> offer, int tokens);
    const std::shared_ptr<CommodityData>& Data() const { return data_; }
    bool IsForSale() const;

    // Both are false, and do nothing, unless it is for sale
    bool TryInvokePurchase();
    bool TryToggleLock();

    Selectable* GetPrimarySelectable() override;
    void OnCreated() override;

private:
    void SetSlotVisible(bool visible);
    void ShowLock();

    std::shared_ptr<CommodityData> data_;
};

}  // namespace tallivar
