#pragma once

#include <functional>

#include "game/config/enums/GoodsKinds.h"
#include "game/state/progress/goods/Price.h"
#include "game/ui/components/press/UIButton.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {

class Button;
class ComStuffAmount;
class Label;
class UIController;
struct BattlePassData;

// A reward of a level. A click claims it. A long press or the info button shows its card.
class ComBattlePassRewardSlot final : public UIButton {
public:
    static void Describe(Fields<ComBattlePassRewardSlot>& f);

    Ref<ComStuffAmount> reward;
    Ref<Button> btnInfo;
    Ref<UIController> ctrlType, ctrlIsGrand;
    Ref<UIController> ctrlRewarded;  // pages: in the future, claimable, claimed
    Ref<UIController> ctrlLocked;    // page 1 is unlocked

    // Hides the slot if the level has no such reward.
    void RefreshItem(const BattlePassData& pass, int level, bool isPrime, std::function<void()> onClaim);
};

// A level of the pass, with the prime reward above the normal one. The next level also shows its price.
class ComBattlePassRewardInstance final : public UIComponent {
public:
    static void Describe(Fields<ComBattlePassRewardInstance>& f);

    Ref<ComBattlePassRewardSlot> comNormalRewardSlot, comPrimeRewardSlot;
    Ref<Button> btnPurchaseLevel;
    Ref<ComStuffAmount> purchaseCost;
    Ref<Label> txtLv;
    Ref<UIController> ctrlLevel;  // pages: level 0, in the future, reached

    ComBattlePassRewardSlot& Slot(bool isPrime) const { return isPrime ? *comPrimeRewardSlot : *comNormalRewardSlot; }
    void RefreshLevel(const BattlePassData& pass, int level, std::function<void()> onPurchase);
};

// An item that is displayed in a template. A click opens its card.
class ComStuffSlot final : public UIButton {
public:
    static void Describe(Fields<ComStuffSlot>& f);

    StuffType stuffType{};
    int stuffID = 0;

private:
    void OnClick() override;
};

}  // namespace tallivar
