#pragma once

#include <optional>
#include <set>
#include <vector>

#include "game/state/progress/goods/Price.h"

namespace tallivar {

template <class T>
class Fields;
struct BattlePassRewardVO;
struct BattlePassVO;

// The part of a gain of experience that belongs to one level.
struct BattlePassExpStep {
    int LevelIndex = 0;
    float FromExp = 0, ToExp = 0;
    float LevelExp = 0;  // needed to complete the level
    bool IsLevelUp = false;
};

// The effect that a gain of experience would have on a pass. Windows animate it step by step.
struct BattlePassExpPreview {
    bool HasProgress() const { return !Steps.empty(); }

    int StartLevel = 0;
    float StartExp = 0, AddedExp = 0;
    int EndLevel = 0;
    float EndExp = 0;
    bool ReachedMaxLevel = false;
    std::vector<BattlePassExpStep> Steps;
};

// The player's state in one pass. Each level has a normal reward, and a prime reward that requires buying the pass.
struct BattlePassData {
    static void Describe(Fields<BattlePassData>& f);

    // The pass's row in its table, and the rows of its levels. A level is an index in that list
    const BattlePassVO* Define() const;
    const std::vector<const BattlePassRewardVO*>& LevelRewardDefines() const;
    int LevelCount() const { return static_cast<int>(LevelRewardDefines().size()); }

    bool IsUnlocked() const;
    bool IsMaxLevel() const { return CurrentLevel >= LevelCount() - 1; }
    bool CanLevelUp() const;

    // The rewards of the levels. `RewardAt` is empty if the reward's amount in the table is 0, or if the level doesn't exist
    std::optional<Stuff> RewardAt(int level, bool isPrime) const;
    std::set<int>& Claimed(bool isPrime) { return isPrime ? ClaimedPrimeRewards : ClaimedNormalRewards; }
    bool IsClaimed(int level, bool isPrime) const { return (isPrime ? ClaimedPrimeRewards : ClaimedNormalRewards).contains(level); }
    bool CanReward(int level, bool isPrime) const;
    bool HasReward() const;

    // Experience. At the last level, excess experience is lost
    BattlePassExpPreview PreviewAddEXP(float exp) const;
    void AddEXP(float exp);
    // The price of the missing experience for the current level. Empty if it can't be bought.
    std::optional<Stuff> NextLevelPrice() const;

    int battlePassID = 0;
    bool isActive = false;  // saved, but not used
    int CurrentLevel = 0;
    float CurrentExp = 0;  // the experience within the current level
    bool IsPurchased = false;
    std::set<int> ClaimedNormalRewards, ClaimedPrimeRewards;
};

}  // namespace tallivar
