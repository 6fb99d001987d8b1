#include "tests/game/state/progress/Ledger.h"

#include <algorithm>

#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventCenter.h"
#include "game/Framework/events/EventName.h"
#include "game/config/settings/GlobalDefine.h"
#include "game/meta/achievements/AchievementDefinition.h"
#include "game/meta/achievements/AchievementManager.h"
#include "game/meta/achievements/pass/BattlePassManager.h"
#include "game/meta/collection/agents/AgentManager.h"
#include "game/meta/collection/drinks/DrinkManager.h"
#include "game/meta/collection/handbook/HandbookManager.h"
#include "game/meta/collection/slots/GamblingManager.h"
#include "game/services/messages/NetManager.h"
#include "game/state/progress/EnhanceUnlockManager.h"
#include "game/state/progress/TalentManager.h"
#include "game/state/progress/goods/GeneralRewardManager.h"
#include "game/state/progress/goods/ShopManager.h"
#include "tests/game/state/saving/Evenings.h"

namespace tallivar {
namespace {

constexpr int talentLevels = 150, firstForSale = 12, lastForSale = 211, uniqueDraw = 2;
constexpr int achievements = 200, coinsAnAchievement = 9;
constexpr int passLevels = 500, stampsALevel = 10, coinsALevel[] = {3, 7};
constexpr int firstSpecialAttack = 101, lastSpecialAttack = 180, drinks = 60;
constexpr Stuff priceOfPass{StuffType::Token, 2, 8}, priceInHandbook{StuffType::Token, 1, 50};
constexpr Stuff priceOfSpecialAttack{StuffType::Token, 1, 45}, priceOfDrink{StuffType::Token, 1, 25};
constexpr Stuff winnings{StuffType::Fodder, 3, 2};
constexpr Stuff goods[] = {{StuffType::Token, 1}, {StuffType::Token, 2}, {StuffType::Fodder, 3}, {StuffType::Fodder, 15}};
const DrawCounts copies = {{1, 3}, {2, 2}, {3, 2}, {4, 0}};

int PriceOfLevel(int level) { return 20 * level; }
RandomPoolManager& Pool() { return *RandomPoolManager::Instance(); }

Stuff SomeGood(Random& dice) {
    Stuff good = goods[dice.Range(0, 4)];
    good.num = dice.Range(0, good.id == 1 ? 400 : 5);
    return good;
}

bool PayInGame(const std::vector<Stuff>& price, bool atTheShop) {
    std::vector<StuffType> types;
    std::vector<int> ids, nums;
    for (const Stuff& entry : price) {
        types.push_back(entry.type);
        ids.push_back(entry.id);
        nums.push_back(entry.num);
    }
    return atTheShop ? ShopManager::Instance()->Cost(types, ids, nums) : GeneralRewardManager::Cost(types, ids, nums);
}

bool BuyInGame(int offer) {
    bool bought = false;
    ShopManager::Instance()->RequestPurchaseCommodity(
        offer, [&bought] { bought = true; }, nullptr);
    return bought;
}

}  // namespace

TableFiles LedgerTables() {
    std::string prices, enhancements = "11,0\n";
    for (int level = 1; level <= talentLevels; ++level) prices += Format(level > 1 ? ";{0}" : "{0}", PriceOfLevel(level));
    for (int id = firstForSale; id <= lastForSale; ++id) enhancements += Format("{0},50\n", id);

    std::string goals, levels;
    for (int id = 1; id <= achievements; ++id) goals += Format("{0},Token,1,{1}\n", id, coinsAnAchievement);
    for (int level = 0; level < passLevels; ++level)
        levels += Format("1,{0},{1},Token,1,{2},Token,1,{3}\n", level, stampsALevel, coinsALevel[0], coinsALevel[1]);

    std::string bar, specialAttacks, listOfThem;
    for (int id = 1; id <= drinks; ++id) bar += Format("{0},Token,1,{1}\n", id, priceOfDrink.num);
    for (int id = firstSpecialAttack; id <= lastSpecialAttack; ++id) {
        specialAttacks += Format("{0},Token,1,{1}\n", id, id == firstSpecialAttack ? 0 : priceOfSpecialAttack.num);
        listOfThem += Format(id == firstSpecialAttack ? "{0}" : ";{0}", id);
    }

    TableFiles files = SmallTables();
    files.Put("Config/Drink", TableText("id,priceTypes,priceIDs,priceNums", bar));
    files.Put("Config/DrinkCollection", TableText("id,idList", "1,1;2;3\n"));
    files.Put("Config/Agent", TableText("id,skillIDs", Format("1,{0}\n", listOfThem)));
    files.Put("Config/AgentSkill", TableText("id,handbookUnlockCostType,handbookUnlockCostID,handbookUnlockCostNum", specialAttacks));
    files.Put("Config/LaohujiReward", TableText("id,stuffTypeList,stuffIDList,stuffNumList", Format("1,Fodder,3,{0}\n", winnings.num)));
    files.Put("Config/Talent", TableText("id,maxLv,upgradeCost", Format("101,{0},{1}\n102,2,20;40\n", talentLevels, prices)));
    files.Put("Config/EnhanceTemplate", TableText("id,handbookUnlockCostNum", enhancements));
    files.Put("Config/achievement", TableText("id,rewardType,rewardID,rewardNum", goals));
    files.Put("Config/BattlePass", TableText("id,costID,needTokenID,unlockCondition", "1,9,3,achievementcompletecount>=0\n"));
    files.Put(
        "Config/BattlePassReward",
        "id,level,exp,normalRewardType,normalRewardID,normalRewardNum,primeRewardType,primeRewardID,primeRewardNum\n#,#\n!\n" + levels);
    files.Put("Config/Commodity",
              *files.Read("Config/Commodity") + Format("9,BattlePass,1,1,Token,{0},{1}\n", priceOfPass.id, priceOfPass.num));
    return files;
}

void SetLedgerAchievements() {
    auto& definitions = AchievementDefinitionDataManager::instance()->achievementDefinitionDatas;
    definitions.clear();
    for (int id = 1; id <= achievements; ++id) {
        definitions.emplace_back().id = id;
        definitions.back().triggerEventType = AchievementEventType::AddBuff;  // an event that nothing here reports
    }
}

// ---- Model

bool Holdings::Pay(const std::vector<Stuff>& price) {
    auto after = amounts;
    for (const Stuff& entry : price) {
        if ((after[{entry.type, entry.id}] -= entry.num) < 0) return false;
    }
    amounts = after;
    return true;
}

void Holdings::Earn(const Stuff& good) {
    if (good.type != StuffType::GiftPackage) {
        amounts[{good.type, good.id}] += good.num;
    } else if (good.id == 5) {
        Earn({StuffType::Token, 1, 100 * good.num});
        Earn({StuffType::Fodder, 3, good.num});
    } else if (good.id == 6) {
        Earn({StuffType::GiftPackage, 5, 2 * good.num});
        Earn({StuffType::Token, 2, good.num});
    } else if (good.id == 7) {
        Earn({StuffType::Token, 1, good.num});
    }
}

bool Holdings::Buy(int offer) {
    const bool paid =
        (offer == 1 && Pay({{StuffType::Token, 1, 60}})) || (offer == 2 && Pay({{StuffType::Token, 2, 3}, {StuffType::Fodder, 15, 1}}));
    if (paid) Earn(offer == 1 ? Stuff{StuffType::Fodder, 15, 1} : Stuff{StuffType::GiftPackage, 5, 1});
    return paid;
}

bool Holdings::RaiseTalent(int pos) {
    const int highest[] = {tallivar::talentLevels, 2, 0};
    if (talentLevels[pos] == highest[pos] || !Pay({{StuffType::Token, 1, PriceOfLevel(talentLevels[pos] + 1)}})) return false;
    ++talentLevels[pos];
    return true;
}

bool Holdings::ClaimAchievement(int id) {
    if (!completed.contains(id) || !claimed.insert(id).second) return false;
    Earn({StuffType::Token, 1, coinsAnAchievement});
    return true;
}

bool Holdings::BuySpecialAttack(int id) {
    return specialAttacks.contains(id) || (Pay({priceOfSpecialAttack}) && specialAttacks.insert(id).second);
}

int Holdings::Level() const { return stamps / stampsALevel; }
void Holdings::AddStamps(int count) { stamps = std::min(stamps + count, (passLevels - 1) * stampsALevel); }
bool Holdings::BuyPass() { return !hasPass && (hasPass = Pay({priceOfPass})); }

bool Holdings::BuyLevel() {
    const int stampsAGem = GlobalDefine::Instance()->battlePassPurchaseLevelCostStuffCount;
    const int missing = stampsALevel - stamps % stampsALevel, gems = (missing + stampsAGem - 1) / stampsAGem;
    if (Level() == passLevels - 1 || !Pay({{StuffType::Token, 2, gems}})) return false;
    AddStamps(gems * stampsAGem);
    return true;
}

void Holdings::ClaimLevels(int first, int last, std::initializer_list<bool> primeKinds) {
    for (int level = first; level <= std::min(last, Level()); ++level) {
        for (const bool isPrime : primeKinds) {
            if ((!isPrime || hasPass) && claimedLevels[isPrime].insert(level).second) Earn({StuffType::Token, 1, coinsALevel[isPrime]});
        }
    }
}

// ---- Steps

Ledger::Ledger(std::uint64_t seed, int stepsBehind) : seed_(seed) {
    holdings_.specialAttacks = {firstSpecialAttack};
    while (steps_ < stepsBehind) {
        Random dice = DiceOfNextStep();
        Trade(dice, false);
    }
    heard_ = holdings_.amounts;
    Visitor::EventCenter()->AddListener(ON_TOKEN_CHANGED, this, [this](int id, int change) { heard_[{StuffType::Token, id}] += change; });
    Visitor::EventCenter()->AddListener(ON_FODDER_CHANGED, this, [this](int id, int change) { heard_[{StuffType::Fodder, id}] += change; });

    eligible_ = holdings_.enhancements.contains(12) ? std::set{1, 2, 3, 4} : std::set{1, 2, 4};
    NetManager::instance()->useNetworkMask = false;
    Pool().ownedByHero = [self = Ref(this)](int id) { return self ? self->owned_[id] : 0; };
}

std::string Ledger::PlayStep() {
    Random dice = DiceOfNextStep();
    if (!Trade(dice, true)) return "the game's answer differs";
    Draw(dice);
    return Disagreement();
}

// Makes one step in the model and, with `inGame`, also in the game. Returns whether the game reports the same result.
bool Ledger::Trade(Random& dice, bool inGame) {
    switch (dice.Range(0, 12)) {
        case 0:
        case 1: {
            const Stuff reward = dice.Chance(0.2f) ? Stuff{StuffType::GiftPackage, dice.Range(5, 9), dice.Range(1, 3)} : SomeGood(dice);
            holdings_.Earn(reward);
            if (inGame) GeneralRewardManager::AddReward(reward.type, reward.id, reward.num);
            return true;
        }
        case 2:
        case 3: {
            std::vector<Stuff> price(dice.Range(0, 4));
            for (Stuff& entry : price) entry = SomeGood(dice);
            const bool paid = holdings_.Pay(price);
            return !inGame || PayInGame(price, dice.Chance(0.5f)) == paid;
        }
        case 4: {
            const int offer = dice.Range(1, 4);
            const bool bought = holdings_.Buy(offer);
            return !inGame || BuyInGame(offer) == bought;
        }
        case 5: {
            const int pos = dice.Range(0, 3);
            const bool raised = holdings_.RaiseTalent(pos);
            return !inGame || TalentManager::Instance()->RequestUpgradeTalent(0, pos) == raised;
        }
        case 6: return Unlock(dice, inGame);
        case 7: return Achieve(dice, inGame);
        case 8:
        case 9: return VisitSquare(dice, inGame);
        default: return UsePass(dice, inGame);
    }
}

// Grants an enhancement, or buys it in the handbook. A purchase that can't be paid would open a notice, so only the model tries it.
bool Ledger::Unlock(Random& dice, bool inGame) {
    const int id = dice.Range(firstForSale, lastForSale + 10);
    const bool isNew = id <= lastForSale && !holdings_.enhancements.contains(id);
    if (dice.Chance(0.5f)) {
        if (isNew && !holdings_.Pay({priceInHandbook})) return true;
        if (inGame) HandbookManager::RequestPurchase({.Kind = StuffType::Enhance, .Id = id, .cost = priceInHandbook});
    } else if (inGame && EnhanceUnlockManager::Instance()->UnlockEnhance(id) != isNew) {
        return false;
    }
    if (isNew) holdings_.enhancements.insert(id);
    return true;
}

bool Ledger::Achieve(Random& dice, bool inGame) {
    const int id = dice.Range(1, achievements + 1);
    AchievementManager& game = *AchievementManager::Instance();
    if (dice.Chance(0.5f)) {
        holdings_.completed.insert(id);
        if (inGame) game.Fulfil(*game.GetDefinition(id));
        return true;
    }
    const bool claimed = holdings_.ClaimAchievement(id);
    return !inGame || game.TryClaim(id) == claimed;
}

bool Ledger::UsePass(Random& dice, bool inGame) {
    BattlePassManager& game = *BattlePassManager::Instance();
    const int next = holdings_.Level() + 1;
    switch (dice.Range(0, 5)) {
        case 0: {  // the result of a run
            const int coins = dice.Range(1, 60), stamps = dice.Range(1, 30);
            holdings_.Earn({StuffType::Token, 1, coins});
            holdings_.AddStamps(stamps);
            if (inGame) GeneralRewardManager::AddReward(StuffType::Token, 1, coins);
            if (inGame) game.GetBattlePassData(1)->AddEXP(static_cast<float>(stamps));
            return true;
        }
        case 1: {
            const bool hadPass = holdings_.hasPass;
            if (!holdings_.BuyPass() && !hadPass) return true;  // the game would open a notice
            if (inGame) game.RequestPurchaseBattlePass(1);
            return true;
        }
        case 2: {
            const bool paid = holdings_.BuyLevel();
            bool paidInGame = paid;
            if (inGame) game.RequestPurchaseBattlePassLevel(1, next, [&](const BattlePassExpPreview* gain) { paidInGame = gain; });
            return paidInGame == paid;
        }
        case 3: {
            const int level = dice.Range(0, next + 1);
            const bool isPrime = dice.Chance(0.5f);
            holdings_.ClaimLevels(level, level, {isPrime});
            if (inGame) game.RequestRewardBattlePassLevelRewards(1, level, isPrime);
            return true;
        }
        default:
            holdings_.ClaimLevels(0, next, {false, true});
            if (inGame) game.RequestQuickRewardBattlePass(1);
            return true;
    }
}

// The bar, the slot machine, and a hero's special attacks. The game chooses the drinks at random, so the model only counts them.
bool Ledger::VisitSquare(Random& dice, bool inGame) {
    DrinkManager& bar = *DrinkManager::Instance();
    const auto taste = [&] { holdings_.drinksTasted = std::min(holdings_.drinksTasted + 1, drinks); };
    bool isDone = false;
    switch (dice.Range(0, 5)) {
        case 0: {
            const bool isPaid = holdings_.Pay({priceOfDrink});
            if (isPaid) taste();
            int untasted = 1;
            while (inGame && untasted < drinks && bar.IsDrinkUnlocked(untasted)) ++untasted;
            if (inGame) bar.RequestUnlockDrink(untasted, [&](int, bool) { isDone = true; }, {});
            return !inGame || isDone == isPaid;
        }
        case 1:  // the result of a victory
            ++holdings_.freeDrinks;
            if (inGame) bar.AddRandomChance();
            return true;
        case 2: {
            const bool isFree = holdings_.freeDrinks > 0;
            if (isFree) --holdings_.freeDrinks, taste();
            if (inGame) bar.RequestRandomDrink([&](int, bool) { isDone = true; }, {});
            return !inGame || isDone == isFree;
        }
        case 3: {
            const int turns = dice.Range(1, 4);
            if (!holdings_.Pay({{StuffType::Token, 1, GamblingManager::GetPaidGamblingTotalCost(turns)}}))
                return true;  // the game would open a notice
            holdings_.Earn({winnings.type, winnings.id, turns * winnings.num});
            if (inGame) GamblingManager::Instance()->RequestGamblingMultiple(turns, [&](const auto&) { isDone = true; });
            return !inGame || isDone;
        }
        default: {
            const int id = dice.Range(firstSpecialAttack, lastSpecialAttack + 1);
            const bool isOwned = holdings_.BuySpecialAttack(id);
            return !inGame || AgentManager::Instance()->TryPurchaseSkill(id) == isOwned;
        }
    }
}

void Ledger::Draw(Random& dice) {
    const int kind = dice.Range(0, 40);
    if (kind < 16) {
        std::optional<Choice>& choice = choices_[kind % 2];
        if (!choice) choice.emplace(Pool().BeginOfferContext(RandomPoolReservationSource::RewardChoice));
        int id = 0;
        choice->ticket.TryReserveRandom(&choice->cards, id);
    } else if (kind < 26) {
        EndChoice(dice);
    } else if (kind < 35) {
        ResolveCard(dice);
    } else if (const int id = dice.Range(1, 4); kind < 38 && owned_[id] > 0) {
        --owned_[id];
        Pool().ReturnConsume(id);
        LetGo(id, 1);
    } else if (kind == 38) {
        staleTickets_.clear();
    } else if (kind == 39) {
        // Starts a new run. Choices that are open end some time later.
        EnhanceUnlockManager::Instance()->ApplyEligibilityToRandomPool(true);
        if (holdings_.enhancements.contains(12)) eligible_.insert(3);
        for (std::optional<Choice>& choice : choices_) {
            if (choice) staleTickets_.push_back(std::move(choice->ticket));
            choice.reset();
        }
        shown_ = owned_ = gone_ = {};
    }
}

void Ledger::EndChoice(Random& dice) {
    std::optional<Choice>& choice = choices_[dice.Range(0, 2)];
    if (!choice) return;
    const bool commits = dice.Chance(0.6f);
    if (commits) choice->ticket.Commit();
    for (const auto& [id, count] : choice->cards) {
        if (commits) shown_[id] += count;
        if (!commits) LetGo(id, count);
    }
    choice.reset();
}

void Ledger::ResolveCard(Random& dice) {
    const int id = dice.Range(1, 4);
    if (shown_[id] == 0) return;
    --shown_[id];
    if (dice.Chance(0.4f)) {
        Pool().CommitReservedOfferToOwned(id);
        ++owned_[id];
    } else {
        Pool().ReleaseReservedOffer(id);
        Pool().ReturnConsume(id);
        LetGo(id, 1);
    }
}

void Ledger::LetGo(int id, int count) {
    if (id == uniqueDraw) gone_[id] += count;
}

// ---- Comparison

std::string Ledger::Disagreement() {
    for (const Stuff& good : goods) {
        const int amount = ShopManager::Instance()->GetStuffData(good.type, good.id)->Num();
        const std::int64_t expected = holdings_.amounts[{good.type, good.id}], heard = heard_[{good.type, good.id}];
        if (amount == expected && amount == heard) continue;
        return Format("{0} {1}: the game has {2}, the ledger {3}, the events {4}", NameOfMember(good.type), good.id, amount, expected,
                      heard);
    }
    for (const int pos : {0, 1}) {
        if (TalentManager::Instance()->GetTalentLv(0, pos) != holdings_.talentLevels[pos]) return Format("talent {0}", pos);
    }
    for (int id = firstForSale; id <= lastForSale; ++id) {
        if (EnhanceUnlockManager::Instance()->IsPurchaseEnhance(id) != holdings_.enhancements.contains(id))
            return Format("enhancement {0}", id);
    }
    if (std::string fault = DisagreementInBooks(); !fault.empty()) return fault;
    if (std::string fault = DisagreementOnSquare(); !fault.empty()) return fault;
    return DisagreementInPool();
}

std::string Ledger::DisagreementInBooks() {
    const AchievementManager& achieved = *AchievementManager::Instance();
    if (achieved.GetCompletedAchievementCount() != std::ssize(holdings_.completed)) return "the completed achievements";
    if (achieved.GetClaimedAchievementCount() != std::ssize(holdings_.claimed)) return "the claimed achievements";

    const BattlePassData& pass = *BattlePassManager::Instance()->GetBattlePassData(1);
    if (pass.IsPurchased != holdings_.hasPass) return "the pass's purchase";
    if (pass.CurrentLevel != holdings_.Level() || pass.CurrentExp != static_cast<float>(holdings_.stamps % stampsALevel))
        return Format("the pass is at {0} and {1}, in the ledger at {2} stamps", pass.CurrentLevel, pass.CurrentExp, holdings_.stamps);
    for (const bool isPrime : {false, true}) {
        if ((isPrime ? pass.ClaimedPrimeRewards : pass.ClaimedNormalRewards) != holdings_.claimedLevels[isPrime])
            return "the pass's claims";
    }
    return {};
}

std::string Ledger::DisagreementOnSquare() {
    const DrinkManager& bar = *DrinkManager::Instance();
    int tasted = 0;
    for (int id = 1; id <= drinks; ++id) tasted += bar.IsDrinkUnlocked(id);
    if (tasted != holdings_.drinksTasted || bar.RandomDrinkChances() != holdings_.freeDrinks)
        return Format("{0} drinks tasted and {1} free ones, in the ledger {2} and {3}", tasted, bar.RandomDrinkChances(),
                      holdings_.drinksTasted, holdings_.freeDrinks);
    for (int id = firstSpecialAttack; id <= lastSpecialAttack; ++id) {
        if (AgentManager::Instance()->IsSkillOwned(id) != holdings_.specialAttacks.contains(id)) return Format("special attack {0}", id);
    }
    return {};
}

std::string Ledger::DisagreementInPool() {
    for (const auto& [id, count] : copies) {
        int held = shown_[id];
        for (std::optional<Choice>& choice : choices_) held += choice && choice->cards.contains(id) ? choice->cards[id] : 0;

        const RandomPoolRuntimeDebugState state = Pool().GetRuntimeDebugState(id);
        const bool addsUp = state.remainingPoolCount + held + owned_[id] + gone_[id] == count && state.trackedReservedCount == held;
        const bool canBeDrawn = state.remainingPoolCount > 0 && eligible_.contains(id);
        if (addsUp && state.isInAvailableList == canBeDrawn && Pool().CanRandom(id) == canBeDrawn) continue;
        return Format("held {0}, gone {1}, but {2}", held, gone_[id], state.ToString());
    }
    return {};
}

}  // namespace tallivar
