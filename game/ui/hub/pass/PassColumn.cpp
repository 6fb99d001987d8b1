/*
 * Fills one column of the pass's level list: the two reward slots, the level number and the price
 * of the next level. The panel calls RefreshItem for each slot and RefreshLevel for the column,
 * and passes in what a click should do, so nothing here changes the pass. Both methods run again
 * whenever an item is redrawn, so they set every page anew and replace their handlers.
 */
#include "game/ui/hub/pass/PassColumn.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/drawing/Label.h"
#include "game/config/rows/hub/HubTables.h"
#include "game/meta/achievements/pass/BattlePassData.h"
#include "game/ui/components/pages/UIController.h"
#include "game/ui/components/words/SetText.h"
#include "game/ui/focus/pages/UIRewardFocusUtility.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/rewards/UI_Win_GeneralRewardDetialShow.h"

namespace tallivar {

void ComBattlePassRewardSlot::Describe(Fields<ComBattlePassRewardSlot>& f) {
    f.Base<UIButton>();
    f("reward", &ComBattlePassRewardSlot::reward);
    f("btnInfo", &ComBattlePassRewardSlot::btnInfo);
    f("ctrlType", &ComBattlePassRewardSlot::ctrlType);
    f("ctrlIsGrand", &ComBattlePassRewardSlot::ctrlIsGrand);
    f("ctrlRewarded", &ComBattlePassRewardSlot::ctrlRewarded);
    f("ctrlLocked", &ComBattlePassRewardSlot::ctrlLocked);
}
REGISTER(ComBattlePassRewardSlot);

void ComBattlePassRewardSlot::RefreshItem(const BattlePassData& pass, int level, bool isPrime, std::function<void()> onClaim) {
    const std::optional<Stuff> stuff = pass.RewardAt(level, isPrime);
    GetObject().SetActive(stuff.has_value());
    if (!stuff) return;

    const BattlePassRewardVO& row = *pass.LevelRewardDefines()[level];
    reward->Show(stuff);
    // The type pages and the info button are optional in a template, unlike the other elements.
    if (ctrlType) ctrlType->SetSelectedIndex(isPrime ? row.primeRewardSlotType : row.normalRewardSlotType);
    ctrlIsGrand->SetSelectedIndex(isPrime ? row.isPrimeGrandReward : row.isNormalGrandReward);
    // Claimed is tested first and gives page 2. Otherwise the bool becomes the index: 0 for not
    // claimable, 1 for claimable.
    ctrlRewarded->SetSelectedIndex(pass.IsClaimed(level, isPrime) ? 2 : pass.CanReward(level, isPrime));
    // A normal reward always gets page 1. The additional one stays on page 0 until the pass is
    // bought.
    ctrlLocked->SetSelectedIndex(!isPrime || pass.IsPurchased);

    UIRewardFocusUtility::PrepareRewardSelectable(this);
    const auto showCard = [stuff] { UI_Win_GeneralRewardDetialShow::Show(stuff->type, stuff->id); };
    // The same slot is used for different levels in turn. If the old handler stayed, a click would
    // also claim the level shown before.
    onUIBeClick.RemoveAllOf(this);
    onUIBeClick.Add(this, [onClaim] { onClaim(); });
    onUILongPressStart.RemoveAllOf(this);
    onUILongPressStart.Add(this, showCard);
    if (!btnInfo) return;
    btnInfo->clicked.RemoveAllOf(this);
    btnInfo->clicked.Add(this, showCard);
}

void ComBattlePassRewardInstance::Describe(Fields<ComBattlePassRewardInstance>& f) {
    f.Base<UIComponent>();
    f("comNormalRewardSlot", &ComBattlePassRewardInstance::comNormalRewardSlot);
    f("comPrimeRewardSlot", &ComBattlePassRewardInstance::comPrimeRewardSlot);
    f("btnPurchaseLevel", &ComBattlePassRewardInstance::btnPurchaseLevel);
    f("purchaseCost", &ComBattlePassRewardInstance::purchaseCost);
    f("txtLv", &ComBattlePassRewardInstance::txtLv);
    f("ctrlLevel", &ComBattlePassRewardInstance::ctrlLevel);
}
REGISTER(ComBattlePassRewardInstance);

void ComBattlePassRewardInstance::RefreshLevel(const BattlePassData& pass, int level, std::function<void()> onPurchase) {
    SetText(txtLv, "{0}", level);
    // Level 0 has its own page although it counts as reached. At current level 3, level 0 gets
    // page 0, levels 1 to 3 get page 2, and level 4 onwards gets page 1.
    ctrlLevel->SetSelectedIndex(level == 0 ? 0 : level <= pass.CurrentLevel ? 2 : 1);

    // Levels are sold one at a time, so only the column after the current level can have a price:
    // at level 3 that is column 4. An empty `onPurchase` or a missing price hides the button.
    const std::optional<Stuff> price = onPurchase && level == pass.CurrentLevel + 1 ? pass.NextLevelPrice() : std::nullopt;
    btnPurchaseLevel->GetObject().SetActive(price.has_value());
    if (!price) return;
    purchaseCost->ShowPrice(*price, *btnPurchaseLevel, "slate");
    UIRewardFocusUtility::EnsureSelectableSetup(btnPurchaseLevel.Get());
    btnPurchaseLevel->clicked.RemoveAllOf(this);
    btnPurchaseLevel->clicked.Add(this, std::move(onPurchase));
}

void ComStuffSlot::Describe(Fields<ComStuffSlot>& f) {
    f.Base<UIButton>();
    f("stuffType", &ComStuffSlot::stuffType);
    f("stuffID", &ComStuffSlot::stuffID);
}
REGISTER(ComStuffSlot);

void ComStuffSlot::OnClick() { UI_Win_GeneralRewardDetialShow::Show(stuffType, stuffID); }

}  // namespace tallivar
