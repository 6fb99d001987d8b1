#include "game/run/records/MarkStatistics.h"

#include <cmath>

#include "engine/core/text/Format.h"
#include "game/common/text/Times.h"
#include "game/state/progress/TokenManager.h"

namespace tallivar {

std::string MarkStatistics::TimeStr(float seconds) {
    if (!std::isfinite(seconds) || seconds < 0) return {};
    const TimeParts time = SecondsToTime(static_cast<int>(seconds));
    const std::string minutesAndSeconds = Format("{0:00}:{1:00}", time.minutes, time.seconds);
    return time.hours > 0 ? Format("{0}:{1}", time.hours, minutesAndSeconds) : minutesAndSeconds;
}

int MarkStatistics::GetPickedCoinNum() const {
    const auto found = takeTokenNum.find(TokenType::Coin);
    return found == takeTokenNum.end() ? 0 : found->second;
}

int MarkStatistics::GetSurvivalCoinNum() const { return static_cast<int>(std::ceil(totalBattleTime / 60)); }

}  // namespace tallivar
