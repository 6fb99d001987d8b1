#include "game/ui/battle/flow/TideProgress.h"

#include <cmath>
#include <span>

#include "engine/core/Math.h"
#include "game/config/rows/battle/WaveTables.h"

namespace tallivar {

TideProgress TideProgress::At(float time, std::span<const SurviveTideVO* const> rows, float interval) {
    if (rows.empty()) return {};
    const auto share = [](float part, float whole) { return whole > 0 ? Clamp01(part / whole) : 1; };

    size_t index = 0;
    while (index + 1 < rows.size() && rows[index + 1]->time <= time) ++index;
    const float start = rows[index]->time, last = rows.back()->time;
    const float next = index + 1 < rows.size() ? rows[index + 1]->time : last + interval;
    const bool isInExtraSteps = interval > 0 && time - start >= interval;
    return {share(time, last), isInExtraSteps ? std::fmod(time, interval) / interval : share(time - start, next - start)};
}

}  // namespace tallivar
