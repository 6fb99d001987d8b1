/*
 * Keeps the recent plays of all sound ids in one list and refuses an id that has reached its
 * limit.
 */
#include "game/presentation/sound/AudioChecker.h"

#include <cmath>

#include "engine/core/time/Time.h"

namespace tallivar {

bool AudioChecker::Admit(std::string_view audioId, Limit limit) {
    if (limit.times < 1 || limit.seconds <= 0) return true;
    const auto now = static_cast<std::int64_t>((Time::UnscaledNow() + Time::tolerance) * 1000);
    const std::int64_t window = std::lround(limit.seconds * 1000);

    int count = 0;
    RecentPlay* place = nullptr;
    for (RecentPlay& play : plays_) {
        if (now - play.milliseconds > window) {
            place = &play;
        } else if (play.audioId == audioId) {
            ++count;
        }
    }
    // A refused sound isn't recorded. With 2 times in 0.1 seconds, plays at 0 and 50 ms block one
    // at 80 ms, but not one at 101 ms.
    if (count >= limit.times) return false;

    if (!place) place = &plays_.emplace_back();
    place->audioId = audioId;
    place->milliseconds = now;
    return true;
}

}  // namespace tallivar
