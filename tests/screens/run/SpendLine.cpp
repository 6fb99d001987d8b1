#include <algorithm>
#include <functional>
#include <optional>

#include "engine/core/script/Script.h"
#include "engine/core/text/Format.h"
#include "game/common/text/I18n.h"
#include "game/config/rows/battle/CharacterTables.h"
#include "game/config/rows/battle/EnhanceTables.h"
#include "game/config/rows/battle/WaveTables.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/meta/collection/handbook/HandbookManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/TokenManager.h"
#include "game/state/progress/UnlockManager.h"

namespace tallivar {
namespace {

struct Offer {
    int price;
    std::string name;
    std::function<void()> buy;
};

// Lessons, special attacks and modules. Of a line of lessons only the next one is for sale.
std::vector<Offer> WhatIsForSale() {
    std::vector<Offer> offers;
    for (const auto& [line, lessons] : TalentManager::Instance()->Talents()) {
        const auto next = std::ranges::find_if(lessons, [](const TalentData& lesson) { return lesson.Lv < lesson.Config()->maxLv; });
        if (next == lessons.end()) continue;
        offers.emplace_back(next->Config()->upgradeCost.at(next->Lv),
                            Format("{0} {1}", next->Config()->name.ToLocalization(), next->Lv + 1),
                            [line, pos = next->posIndex] { TalentManager::Instance()->RequestUpgradeTalent(line, pos); });
    }
    for (const AgentSkillVO* attack : AgentSkillCfg::Instance().ConfigList()) {
        if (const AgentSkillRuntimeState state = AgentManager::Instance()->GetSkillState(attack->id); state.CanPurchase)
            offers.emplace_back(state.UnlockCostNum, attack->name.ToLocalization(),
                                [id = attack->id] { AgentManager::Instance()->TryPurchaseSkill(id); });
    }
    for (const HandbookEntry& module : HandbookManager::Instance()->Query(HandbookType::Enhance)) {
        if (module.State() == HandbookEntryState::ForSale)
            offers.emplace_back(module.cost.num, module.Title, [module] { HandbookManager::RequestPurchase(module); });
    }
    std::ranges::stable_sort(offers, {}, &Offer::price);
    return offers;
}

std::string Quoted(const std::vector<std::string>& words) {
    std::string list;
    for (const std::string& word : words) list += Format("{0}\"{1}\"", list.empty() ? "" : ",", word);
    return "[" + list + "]";
}

// spend: what a player does with the earnings of a run. Heroes and tides open by themselves.
void Spend(Script& script) {
    AchievementManager& goals = *AchievementManager::Instance();
    std::vector<std::string> reached, bought, attacks;
    for (const AchievementDefinition* goal : goals.Definitions()) {
        if (goals.TryClaim(goal->id)) reached.push_back(ToLocalizeStr(goal->Title()));
    }
    BattlePassManager& passes = *BattlePassManager::Instance();
    const BattlePassData& pass = passes.Passes().front();
    if (pass.IsUnlocked() && !pass.IsPurchased) passes.RequestPurchaseBattlePass(pass.battlePassID);
    if (pass.HasReward()) passes.RequestQuickRewardBattlePass(pass.battlePassID);
    if (DrinkManager::Instance()->RandomDrinkChances() > 0) DrinkManager::Instance()->RequestRandomDrink();
    script.PlayFrame();

    const auto coin = [] { return TokenManager::Instance()->GetToken(TokenType::Coin); };
    std::vector<Offer> offers = WhatIsForSale();
    for (; !offers.empty() && offers.front().price <= coin(); offers = WhatIsForSale()) {
        offers.front().buy();
        bought.push_back(offers.front().name);
    }

    const auto isOpen = [](const BattleHardLevelVO* tide) { return UnlockManager::Instance()->IsUnlock(tide->unlockCondition); };
    for (const AgentSkillVO* attack : AgentSkillCfg::Instance().ConfigList()) {
        if (AgentManager::Instance()->IsSkillSelectableForBattle(attack->id)) attacks.push_back(std::to_string(attack->id));
    }
    script.Print(Format(R"({{"coin":{0},"gem":{1},"pass":{2},"tides":{3},"forSale":{4},"openGoals":{5},)", coin(),
                        TokenManager::Instance()->GetToken(TokenType::Gem), pass.CurrentLevel,
                        std::ranges::count_if(BattleHardLevelCfg::Instance().Shown(), isOpen), offers.size(),
                        std::ranges::count_if(goals.Definitions(), [&](const auto* goal) { return !goals.IsCompleted(goal->id); })) +
                 Format(R"("attacks":{0},"reached":{1},"bought":{2}}})", Quoted(attacks), Quoted(reached), Quoted(bought)));
}
SCRIPT_LINE("spend", Spend);

}  // namespace
}  // namespace tallivar
