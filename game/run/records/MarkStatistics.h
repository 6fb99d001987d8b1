#pragma once

#include <map>
#include <string>

namespace tallivar {

enum class TokenType;

// What the result window shows of a run, and what the settlement pays.
struct MarkStatistics {
    // "02:05", from an hour on "1:02:05"; empty for a negative or infinite time.
    static std::string TimeStr(float seconds);
    std::string GetTotalBattleTimeStr() const { return TimeStr(totalBattleTime); }

    // Coin: picked up, one for each minute begun, and both together
    int GetPickedCoinNum() const;
    int GetSurvivalCoinNum() const;
    int GetSettlementCoinNum() const { return GetPickedCoinNum() + GetSurvivalCoinNum(); }

    std::map<TokenType, int> takeTokenNum;
    float totalBattleTime = 0;
};

}  // namespace tallivar
