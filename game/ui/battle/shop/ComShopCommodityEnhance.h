#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/core/scene/Component.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class BtnLock;
class ComEnhanceDes;
class Label;
struct CommodityData;

// Turns the card on the same object into an offer of the shop, with a price, a lock, and a stamp after the purchase.
class ComShopCommodityEnhance final : public Component, public IUIPrimarySelectableProvider, public IInputAction1 {
public:
    static void Describe(Fields<ComShopCommodityEnhance>& f);

    Ref<ComEnhanceDes> comEnhanceDes;
    Ref<Button> btnPurchase;
    Ref<BtnLock> btnLock;
    Ref<Label> txtPrice;
    Ref<SceneObject> purchasedMask, stamp, lockedFrame, dearShade;

    // Raised by the purchase button. The button also works if the player has too few tokens, so that the shop can say so.
    Event<ComShopCommodityEnhance&> onPurchase;

    // Shows this offer, and whether these tokens are enough for it. Without an offer the card is invisible and can't be used.
    void Refresh(std::shared_ptr<CommodityData> offer, int tokens);
    const std::shared_ptr<CommodityData>& Data() const { return data_; }
    bool IsForSale() const;

    // Buy the offer, or lock and unlock it. A locked offer stays in the shop when the others are replaced. Both return false and do nothing
    // if the offer isn't for sale
    bool TryInvokePurchase();
    bool TryToggleLock();

    Selectable* GetPrimarySelectable() override;
    void InputAction1() override { TryInvokePurchase(); }
    void OnCreated() override;

private:
    void SetSlotVisible(bool visible);
    void ShowLock();

    std::shared_ptr<CommodityData> data_;
};

}  // namespace tallivar
