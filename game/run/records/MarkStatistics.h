#pragma once

#include <map>
#include <string>

namespace tallivar {

enum class TokenType;

// The statistics of a run, for the result window and for its rewards.
struct MarkStatistics {
    // Formats a duration as "02:05", or as "1:02:05" from an hour on. Empty for a negative or infinite time.
    static std::string TimeStr(float seconds);
    std::string GetTotalBattleTimeStr() const { return TimeStr(totalBattleTime); }

    // Coin: the amount picked up, one for each started minute, and their sum
    int GetPickedCoinNum() const;
    int GetSurvivalCoinNum() const;
    int GetSettlementCoinNum() const { return GetPickedCoinNum() + GetSurvivalCoinNum(); }

    std::map<TokenType, int> takeTokenNum;
    float totalBattleTime = 0;
};

}  // namespace tallivar
