#pragma once

#include <cstdint>
#include <initializer_list>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Random.h"
#include "game/config/table/TableFiles.h"
#include "game/state/progress/draws/RandomPoolManager.h"
#include "game/state/progress/goods/Price.h"

namespace tallivar {

// The small tables, with enough to buy, to reach and to claim for a long game.
TableFiles LedgerTables();
// Sets the achievements that belong to these tables. They are read when the game starts.
void SetLedgerAchievements();

// The model: what the player should own, calculated without the game.
struct Holdings {
    bool Pay(const std::vector<Stuff>& price);
    void Earn(const Stuff& good);
    bool Buy(int offer);
    bool RaiseTalent(int pos);
    bool ClaimAchievement(int id);
    bool BuySpecialAttack(int id);

    // The battle pass
    int Level() const;
    void AddStamps(int count);
    bool BuyPass();
    bool BuyLevel();
    void ClaimLevels(int first, int last, std::initializer_list<bool> primeKinds);

    std::map<std::pair<StuffType, int>, std::int64_t> amounts;
    std::map<int, int> talentLevels;  // by position in line 0
    std::set<int> enhancements, specialAttacks;
    int drinksTasted = 0, freeDrinks = 0;
    std::set<int> completed, claimed;  // achievements
    int stamps = 0;                    // since level 0
    bool hasPass = false;
    std::set<int> claimedLevels[2];  // normal, prime
};

// A long game of random steps, each carried out in the game and in `Holdings`. The effect of step n depends only on the seed and on n.
class Ledger : public Object {
public:
    // Joins a running game that has already made `stepsBehind` steps.
    Ledger(std::uint64_t seed, int stepsBehind);

    // Both return the first difference between the game and the model. Empty if they agree
    std::string PlayStep();
    std::string Disagreement();

    int Steps() const { return steps_; }

private:
    struct Choice {
        RandomPoolOfferContext ticket;
        DrawCounts cards;
    };

    bool Trade(Random& dice, bool inGame);
    bool Unlock(Random& dice, bool inGame);
    bool Achieve(Random& dice, bool inGame);
    bool UsePass(Random& dice, bool inGame);
    bool VisitSquare(Random& dice, bool inGame);
    void Draw(Random& dice);
    void EndChoice(Random& dice);
    void ResolveCard(Random& dice);
    void LetGo(int id, int count);
    std::string DisagreementInBooks();
    std::string DisagreementOnSquare();
    std::string DisagreementInPool();
    Random DiceOfNextStep() { return Random(Random(seed_ * 1'000'003 + ++steps_).Next()); }

    std::uint64_t seed_;
    int steps_ = 0;
    Holdings holdings_;
    decltype(Holdings::amounts) heard_;  // the amounts at the start, and the sum of the events

    // The run, which isn't part of the save
    std::optional<Choice> choices_[2];
    std::vector<RandomPoolOfferContext> staleTickets_;
    DrawCounts shown_, owned_, gone_;
    std::set<int> eligible_;
};

}  // namespace tallivar
