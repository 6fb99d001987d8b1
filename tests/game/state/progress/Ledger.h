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

// The small tables, with so much to buy, to reach and to claim that a long game keeps finding something.
TableFiles LedgerTables();
// The achievements to go with them. They are read when the game starts.
void SetLedgerAchievements();

// What the player should own, worked out without the game.
struct Holdings {
    bool Pay(const std::vector<Stuff>& price);
    void Earn(const Stuff& good);
    bool Buy(int offer);
    bool RaiseTalent(int pos);
    bool ClaimAchievement(int id);
    bool BuySpecialAttack(int id);

    // The pass
    int Level() const;
    void AddStamps(int count);
    bool BuyPass();
    bool BuyLevel();
    void ClaimLevels(int first, int last, std::initializer_list<bool> primeKinds);

    std::map<std::pair<StuffType, int>, std::int64_t> amounts;
    std::map<int, int> talentLevels;  // by place in line 0
    std::set<int> enhancements, specialAttacks;
    int drinksTasted = 0, freeDrinks = 0;
    std::set<int> completed, claimed;  // achievements
    int stamps = 0;                    // since level 0
    bool hasPass = false;
    std::set<int> claimedLevels[2];  // normal, prime
};

// A long game of random steps, each done in the game and in `Holdings`. What step n does to them depends on the seed and n alone.
class Ledger : public Object {
public:
    // Catches up with a game that is running, and has so many steps behind it.
    Ledger(std::uint64_t seed, int stepsBehind);

    // Both answer where the game and the ledger disagree, or nothing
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
    decltype(Holdings::amounts) heard_;  // the start, and the sum of the events

    // The run, which no save remembers
    std::optional<Choice> choices_[2];
    std::vector<RandomPoolOfferContext> staleTickets_;
    DrawCounts shown_, owned_, gone_;
    std::set<int> eligible_;
};

}  // namespace tallivar
