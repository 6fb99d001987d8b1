/*
 * Derives cooldowns from stored run times instead of counting them down. With a single charge,
 * preUseTime_ alone decides; with several, current_ and nextReadyTime_ do, and Refill brings them
 * up to date before they are read. The token functions are separate and use the run's shop.
 */
#include "game/battle/skills/props/Charges.h"

#include "engine/core/Math.h"
#include "game/run/BattleSession.h"
#include "game/run/VSBattleManager.h"
#include "game/run/VSTimer.h"
#include "game/run/loot/VSShopController.h"

namespace tallivar {

float Charges::Now() {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return run ? run->Timer->TotalTime() : 0;
}

void Charges::Start(Rule rule, bool isEmpty, float preUseTime) {
    current_ = isEmpty ? 0 : rule.maxCharges;
    nextReadyTime_ = isEmpty ? Now() + rule.cooldown : 0;
    preUseTime_ = preUseTime;
}

void Charges::Refill(Rule rule) {
    if (!rule.HasSeveral() || current_ >= rule.maxCharges) return;
    if (rule.cooldown <= 0) return Start(rule, false, preUseTime_);

    if (nextReadyTime_ <= 0) nextReadyTime_ = (preUseTime_ > 0 ? preUseTime_ : Now()) + rule.cooldown;
    if (Now() < nextReadyTime_) return;
    // With a cooldown of 5, no charges and nextReadyTime_ at 10, a call at 16 gains floor(6 / 5) +
    // 1 = 2 charges, and the next one is due at 20. Time already waited isn't lost.
    const float gained = std::floor((Now() - nextReadyTime_) / rule.cooldown) + 1;
    current_ = static_cast<int>(std::min<float>(current_ + gained, rule.maxCharges));
    nextReadyTime_ = current_ < rule.maxCharges ? nextReadyTime_ + rule.cooldown * gained : 0;
}

bool Charges::IsCoolingDown(Rule rule) { return rule.HasSeveral() ? !CanSpend(rule) : RemainingShare(rule) > 0; }

float Charges::RemainingShare(Rule rule) {
    Refill(rule);
    if (rule.cooldown <= 0) return 0;
    if (!rule.HasSeveral()) return Clamp01(1 - (Now() - preUseTime_) / rule.cooldown);
    return current_ >= rule.maxCharges ? 0 : Clamp01((nextReadyTime_ - Now()) / rule.cooldown);
}

bool Charges::CanSpend(Rule rule) {
    Refill(rule);
    return !rule.HasSeveral() || current_ >= 1;
}

void Charges::Spend(Rule rule) {
    if (!CanSpend(rule)) return;
    preUseTime_ = Now();
    current_ = std::max(current_ - 1, 0);
    // If a charge is already being refilled, its time stays, so a second use doesn't delay it.
    if (!rule.HasSeveral() || Now() >= nextReadyTime_) nextReadyTime_ = Now() + rule.cooldown;
}

void Charges::GiveOne(Rule rule) {
    current_ = std::max(current_, 1);
    if (current_ >= rule.maxCharges) nextReadyTime_ = 0;
    // Makes the elapsed time infinite, so RemainingShare is clamped to 0.
    if (!rule.HasSeveral()) preUseTime_ = -std::numeric_limits<float>::infinity();
}

bool CanAffordTokens(int cost) {
    const BattleSession* run = VSBattleManager::CurrentSession();
    return cost <= 0 || (run && run->Shop->CurrentTokenValue() >= cost);
}

bool TryPayTokens(int cost) {
    if (!CanAffordTokens(cost)) return false;
    if (cost <= 0) return true;
    // The session can't be null here, because CanAffordTokens refuses a positive price outside a
    // run.
    VSShopController& shop = *VSBattleManager::CurrentSession()->Shop;
    shop.SetCurrentTokenValue(shop.CurrentTokenValue() - cost);
    return true;
}

}  // namespace tallivar
