// The tokens with which the player pays in the run's shop.
#include <algorithm>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/config/rows/hub/GoodsTables.h"
#include "game/meta/achievements/AchievementEvents.h"
#include "game/run/BattleSession.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/waves/VSBattleWaveController.h"

namespace tallivar {

// Notifies both kinds of listener even if the value stays the same.
void VSShopController::SetCurrentTokenValue(int value) {
    currentTokenValue_ = value;
    OnTokenChanged.Raise(value);
    Visitor::EventCenter()->PostEvent(ON_SHOPENERGY_CHANGED);
}

int VSShopController::BaseTokenValue() const {
    // Without a session, or with a negative wave, the base value is that of wave 0.
    const int wave = session_ ? std::max(session_->Wave->CurrentWave, 0) : 0;
    const ShopTokenWaveToBaseValueVO* row = ShopTokenWaveToBaseValueCfg::Instance().GetDataForWave(wave);
    return row ? row->BaseValue : 0;
}

int VSShopController::MaxTokenValue() const { return BaseTokenValue() + extraMaxTokenValue; }

void VSShopController::CalculateTokenValue() {
    // Reading the bonus also clears it, so it counts for one calculation only. A negative bonus
    // can cancel the base value but not the extra maximum: base 10, extra maximum 5 and bonus -20
    // give 5, while bonus 3 gives 18.
    const int oneTimeBonus = std::exchange(extraTokenValue, 0);
    SetCurrentTokenValue(extraMaxTokenValue + std::max(BaseTokenValue() + oneTimeBonus, 0));
}

void VSShopController::Spend(int cost) {
    SetCurrentTokenValue(currentTokenValue_ - cost);
    // A cost of 0 still notifies the token listeners but isn't reported as achievement progress.
    if (cost < 1) return;
    Visitor::EventCenter()->PostEvent(ACHIEVEMENT_UPDATE_PROGRESS,
                                      AchievementContext{.eventType = AchievementEventType::CostToken, .amount = cost, .inBattle = true});
}

}  // namespace tallivar
