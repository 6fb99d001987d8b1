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
    Ref<UIController> ctrlRewarded;  // pages: not claimable yet, claimable, claimed
    Ref<UIController> ctrlLocked;    // pages: locked until the pass is bought, unlocked

    // Shows a level's normal reward, or with `isPrime` the additional one for players who have bought the pass. Hides the slot if the level
    // has no such reward.
    void RefreshItem(const BattlePassData& pass, int level, bool isPrime, std::function<void()> onClaim);
};

// A level of the pass with two rewards: above the one for players who have bought the pass, and below it the normal one. The next level
// also shows its price.
class ComBattlePassRewardInstance final : public UIComponent {
public:
    static void Describe(Fields<ComBattlePassRewardInstance>& f);

    Ref<ComBattlePassRewardSlot> comNormalRewardSlot, comPrimeRewardSlot;
    Ref<Button> btnPurchaseLevel;
    Ref<ComStuffAmount> purchaseCost;
    Ref<Label> txtLv;
    Ref<UIController> ctrlLevel;  // pages: level 0, not reached yet, reached

    ComBattlePassRewardSlot& Slot(bool isPrime) const { return isPrime ? *comPrimeRewardSlot : *comNormalRewardSlot; }
    void RefreshLevel(const BattlePassData& pass, int level, std::function<void()> onPurchase);
};

// An item that can be clicked to open its card. Its picture and amount are part of the template.
class ComStuffSlot final : public UIButton {
public:
    static void Describe(Fields<ComStuffSlot>& f);

    StuffType stuffType{};
    int stuffID = 0;

private:
    void OnClick() override;
};

}  // namespace tallivar
