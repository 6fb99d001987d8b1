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

// One level's share of a gain of experience.
struct BattlePassExpStep {
    int LevelIndex = 0;
    float FromExp = 0, ToExp = 0;
    float LevelExp = 0;  // what the level needs
    bool IsLevelUp = false;
};

// What a gain of experience would do to a pass. Windows animate it step by step.
struct BattlePassExpPreview {
    bool HasProgress() const { return !Steps.empty(); }

    int StartLevel = 0;
    float StartExp = 0, AddedExp = 0;
    int EndLevel = 0;
    float EndExp = 0;
    bool ReachedMaxLevel = false;
    std::vector<BattlePassExpStep> Steps;
};

// The player's state in one pass. Each level has a normal reward and a prime one, which needs the pass to be bought.
struct BattlePassData {
    static void Describe(Fields<BattlePassData>& f);

    // Its rows. A level is a position in the list
    const BattlePassVO* Define() const;
    const std::vector<const BattlePassRewardVO*>& LevelRewardDefines() const;
    int LevelCount() const { return static_cast<int>(LevelRewardDefines().size()); }

    bool IsUnlocked() const;
    bool IsMaxLevel() const { return CurrentLevel >= LevelCount() - 1; }
    bool CanLevelUp() const;

    // Rewards. None where the row's amount is 0, and for a level that doesn't exist
    std::optional<Stuff> RewardAt(int level, bool isPrime) const;
    std::set<int>& Claimed(bool isPrime) { return isPrime ? ClaimedPrimeRewards : ClaimedNormalRewards; }
    bool IsClaimed(int level, bool isPrime) const { return (isPrime ? ClaimedPrimeRewards : ClaimedNormalRewards).contains(level); }
    bool CanReward(int level, bool isPrime) const;
    bool HasReward() const;

    // Experience. What is left at the top level is dropped
    BattlePassExpPreview PreviewAddEXP(float exp) const;
    void AddEXP(float exp);
    // What the missing experience of the current level costs; none if it can't be bought.
    std::optional<Stuff> NextLevelPrice() const;

    int battlePassID = 0;
    bool isActive = false;  // only saved
    int CurrentLevel = 0;
    float CurrentExp = 0;  // within the level
    bool IsPurchased = false;
    std::set<int> ClaimedNormalRewards, ClaimedPrimeRewards;
};

}  // namespace tallivar
