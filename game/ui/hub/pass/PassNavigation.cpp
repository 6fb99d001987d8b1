// Moves the focus by keys and gamepad on the panel of a battle pass.
#include <cmath>

#include "engine/core/Math.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "game/ui/components/lists/UIVirtualList.h"
#include "game/ui/focus/pages/FocusPage.h"
#include "game/ui/focus/pages/SelectableProviders.h"
#include "game/ui/hub/LedgerWidgets.h"
#include "game/ui/hub/pass/ComBattlePassInstance.h"
#include "game/ui/hub/pass/PassColumn.h"

namespace tallivar {

bool ComBattlePassInstance::ContainsSelectable(const Selectable* element) const {
    if (!IsSelectableUsable(element)) return false;
    return element == btnPurchase.Get() || element == btnQuickReward.Get() || listLevelReward->TryGetActiveItemIndex(element) >= 0;
}

// If the preferred row has no reward at this level, the other row is used.
Selectable* ComBattlePassInstance::RewardButton(int level, bool preferPrime) const {
    if (!pass_->RewardAt(level, false) && !pass_->RewardAt(level, true)) return nullptr;
    const auto* column = RevealEntryAs<ComBattlePassRewardInstance>(*listLevelReward, level);
    if (!column) return nullptr;
    return FirstUsable({column->Slot(preferPrime).GetPrimarySelectable(), column->Slot(!preferPrime).GetPrimarySelectable()});
}

Selectable* ComBattlePassInstance::FindReward(int fromLevel, int step, bool preferPrime) const {
    for (int level = fromLevel; level >= 0 && level < pass_->LevelCount(); level += step) {
        if (Selectable* button = RewardButton(level, preferPrime)) return button;
    }
    return nullptr;
}

Selectable* ComBattlePassInstance::LevelPurchaseButton(int level) const {
    if (level != pass_->CurrentLevel + 1 || !pass_->CanLevelUp()) return nullptr;
    RevealEntry(*listLevelReward, level - 1);  // the button is between the two levels
    const auto* column = RevealEntryAs<ComBattlePassRewardInstance>(*listLevelReward, level);
    return column ? FirstUsable({column->btnPurchaseLevel.Get()}) : nullptr;
}

// Never the button that buys the pass: after "Claim all", the next press would be on it.
Selectable* ComBattlePassInstance::GetEntrySelectable() const {
    if (IsSelectableUsable(btnQuickReward.Get())) return btnQuickReward.Get();
    if (Selectable* ahead = FindReward(pass_->CurrentLevel, 1, false)) return ahead;
    return FindReward(pass_->CurrentLevel - 1, -1, false);
}

Selectable* ComBattlePassInstance::TryResolveNavigation(const Selectable& from, Vec2 direction) const {
    const bool isSideways = std::abs(direction.x) >= std::abs(direction.y);
    const bool isRight = isSideways && direction.x > 0, isLeft = isSideways && !isRight, isUp = !isSideways && direction.y > 0;

    if (&from == btnPurchase.Get() || &from == btnQuickReward.Get()) {
        if (isSideways) return isRight ? FindReward(0, 1, &from == btnPurchase.Get()) : nullptr;
        return FirstUsable({isUp ? btnPurchase.Get() : btnQuickReward.Get()});
    }

    const int level = listLevelReward->TryGetActiveItemIndex(&from);
    const auto& column = listLevelReward->TryGetActiveItem(level)->Need<ComBattlePassRewardInstance>();
    const bool isPrice = &from == column.btnPurchaseLevel.Get();
    const bool isPrime = from.GetObject().IsWithin(column.comPrimeRewardSlot->GetObject());
    // The price of a level is between this level and the previous one, and between the two rows. Only up and down lead to it, so that
    // nobody pays on the way to the next reward.
    if (!isSideways) {
        const bool crossesPrice = !isPrice && isUp != isPrime;
        return FirstUsable({crossesPrice ? LevelPurchaseButton(level) : nullptr, RewardButton(level, isUp)});
    }
    if (isPrice) return isRight ? FindReward(level, 1, true) : FindReward(level - 1, -1, true);
    if (isLeft && level == 0)
        return isPrime ? FirstUsable({btnPurchase.Get(), btnQuickReward.Get()}) : FirstUsable({btnQuickReward.Get(), btnPurchase.Get()});
    const int step = isRight ? 1 : -1;
    return FindReward(level + step, step, isPrime);
}

}  // namespace tallivar
