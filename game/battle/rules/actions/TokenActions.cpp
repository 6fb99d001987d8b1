// Actions for the shop's tokens, the player's currencies, and settings of the run. They don't prevent negative numbers.
#include "game/battle/Needs.h"
#include "game/battle/rules/Calculation.h"
#include "game/battle/rules/language/Access.h"
#include "game/run/BattleSession.h"
#include "game/run/loot/VSShopController.h"
#include "game/run/records/VSBattleParameterController.h"
#include "game/state/progress/TokenManager.h"

namespace tallivar::rules {
namespace {

std::optional<int> FindCurrency(std::string_view name) {
    if (name != "Coin" && name != "Gem") return std::nullopt;
    return static_cast<int>(name == "Coin" ? TokenType::Coin : TokenType::Gem);
}
RULE_FAMILY(Currency, TokenType, .name = "currency", .findName = FindCurrency);

VSShopController& RunsShop() { return *CurrentRun().Shop; }

int Plus(int number, const In<int>& more) { return Calculation::Cal(number, ValueCalculation::Add, more()); }

}  // namespace

// Tokens that can be spent now
ACTION(ModifyCurrentShopToken, "全局", "修改当前商店的代币数量", In<int> intCal) { RunsShop().SetCurrentTokenValue(intCal()); }
ACTION(AddCurrentShopToken, "全局", "增加当前商店的代币数量", In<int> intCal) {
    RunsShop().SetCurrentTokenValue(Plus(RunsShop().CurrentTokenValue(), intCal));
    RefreshShopWindow();
}

// Tokens for the next shop, or for every shop
ACTION(ModifyExtraToken, "全局", "修改下次打开商店的额外金币", In<int> intCal) { RunsShop().extraTokenValue = intCal(); }
ACTION(AddExtraToken, "全局", "增加下次打开商店的额外金币", In<int> intCal) {
    RunsShop().extraTokenValue = Plus(RunsShop().extraTokenValue, intCal);
}
ACTION(AddExtraMaxToken, "全局", "增加商店的额外金币上限", In<int> intCal) {
    RunsShop().extraMaxTokenValue = Plus(RunsShop().extraMaxTokenValue, intCal);
    RefreshShopWindow();
}

// The currency is kept after the run.
ACTION(AddPlayerToken, "全局", "增加局外代币", In<Currency> tokenType, In<int> value) {
    TokenManager::Instance()->Add(tokenType(), value());
}

ACTION(ModifyGlobalCritParameter, "全局", "设置全局伤害是否可暴击", In<bool> value) {
    CurrentRun().Parameter->GlobalDamageCritical = value();
}

}  // namespace tallivar::rules
