#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "game/battle/buffs/BuffEntity.h"
#include "game/state/saving/GameManagerBase.h"

namespace tallivar {

class ISaveData;
class UserSaveData;

struct CurrentEffectDrink {
    static void Describe(Fields<CurrentEffectDrink>& f);

    int effectDrinkID = 0;
};

// The player's drinks: which drinks and sets have been tried, which drink takes effect in the next run, and how many free random drinks are
// left. A drink that the player chooses must be paid. A new drink replaces the previous one without a refund.
class DrinkManager final : public GameManagerBase<DrinkManager> {
public:
    using Poured = std::function<void(int drinkId, bool isNew)>;

    bool IsDrinkUnlocked(int drinkId) const;
    bool IsCollectionUnlocked(int collectionId) const;
    const std::vector<int>& UnlockedDrinkList() const { return state_.UnlockedDrinkList; }
    std::optional<int> CurrentDrinkId() const;

    // Whether the player can pay for this drink.
    bool CanUnlock(int drinkId) const;

    // Order a drink, or draw a free one. Exactly one of the callbacks is called, possibly within the call. The price and the free drinks
    // are checked when the reply arrives
    void RequestUnlockDrink(int drinkId, Poured onPoured = {}, std::function<void()> onFailed = {});
    void RequestRandomDrink(Poured onPoured = {}, std::function<void()> onFailed = {});
    void CheckCollectionUnlocked();

    // Free random drinks: one for a victory, or for enough seconds in lost runs
    int RandomDrinkChances() const { return state_.canRandomDrinkTimes; }
    void AddRandomChance();
    void AddRandomChangeTime(float seconds);

    // Uses up the drink for the next run. Returns one buff with the effects of that drink, and of all sets of which the player has tried
    // every drink. Null if there is no drink.
    std::unique_ptr<BuffEntity> CreateCustomBuffEntity();
    // Gives back a drink that a run has used up. It takes effect in the next run instead.
    void GiveBack(int drinkId);

private:
    struct SnapShot {
        static void Describe(Fields<SnapShot>& f);

        int time = 0;  // seconds in lost runs since the last free drink was earned
        int canRandomDrinkTimes = 0;
        std::vector<int> UnlockedDrinkList, UnlockedCollectionList;
        std::optional<CurrentEffectDrink> currentEffectDrink;
    };

    void OnExpose(UserSaveData& leaf) override;
    void OnDeExpose(const ISaveData& leaf) override;

    std::optional<int> DrawDrink() const;
    void Pour(int drinkId, const Poured& onPoured);

    SnapShot state_;
};

}  // namespace tallivar
