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

// One reward of a level. A click asks for it; a long press, or its info button, shows its card.
class ComBattlePassRewardSlot final : public UIButton {
public:
    static void Describe(Fields<ComBattlePassRewardSlot>& f);

    Ref<ComStuffAmount> reward;
    Ref<Button> btnInfo;
    Ref<UIController> ctrlType, ctrlIsGrand;
    Ref<UIController> ctrlRewarded;  // ahead, claimable, claimed
    Ref<UIController> ctrlLocked;    // page 1 is open

    // It hides itself where the level has no such reward.
    void RefreshItem(const BattlePassData& pass, int level, bool isPrime, std::function<void()> onClaim);
};

// One level of the pass: the prime reward above the normal one and, at the next level, its price.
class ComBattlePassRewardInstance final : public UIComponent {
public:
    static void Describe(Fields<ComBattlePassRewardInstance>& f);

    Ref<ComBattlePassRewardSlot> comNormalRewardSlot, comPrimeRewardSlot;
    Ref<Button> btnPurchaseLevel;
    Ref<ComStuffAmount> purchaseCost;
    Ref<Label> txtLv;
    Ref<UIController> ctrlLevel;  // level 0, ahead, reached

    ComBattlePassRewardSlot& Slot(bool isPrime) const { return isPrime ? *comPrimeRewardSlot : *comNormalRewardSlot; }
    void RefreshLevel(const BattlePassData& pass, int level, std::function<void()> onPurchase);
};

// A good that a template shows off. A click opens its card.
class ComStuffSlot final : public UIButton {
public:
    static void Describe(Fields<ComStuffSlot>& f);

    StuffType stuffType{};
    int stuffID = 0;

private:
    void OnClick() override;
};

}  // namespace tallivar
