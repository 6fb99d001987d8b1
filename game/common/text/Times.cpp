/*
 * Takes time stamps, splits durations, and runs a stopwatch for the log. Its start time is shared
 * through `The<CountedTime>`, so a new `BeginCountTime` replaces a measurement that is still
 * running.
 */
#include "game/common/text/Times.h"

#include "engine/core/Log.h"
#include "engine/core/The.h"

namespace tallivar {
namespace {

struct CountedTime {
    double began = 0;
};

}  // namespace

double GetTimeStamp(const DateTime& date) { return static_cast<double>(date.UnixMilliseconds()) / 1000; }

double GetTimeStamp() { return GetTimeStamp(The<Calendar>().Now()); }

TimeParts SecondsToTime(int seconds) {
    seconds = std::max(seconds, 0);
    return {seconds / 3600, seconds / 60 % 60, seconds % 60};
}

TimeParts SecondsToMinutes(int seconds, bool roundUp) {
    // With `roundUp`, 3599 seconds are 59 minutes plus 1, which gives one hour.
    const int minutes = std::max(seconds, 0) / 60 + (roundUp && seconds % 60 > 0 ? 1 : 0);
    return {minutes / 60, minutes % 60};
}

void BeginCountTime(std::string_view message) {
    The<CountedTime>().began = GetTimeStamp();
    if (!message.empty()) Log::Info(message);
}

void EndCountTime(std::string_view message) {
    Log::Info("{0} {1:0.000}s", message, GetTimeStamp() - The<CountedTime>().began);
    BeginCountTime();
}

}  // namespace tallivar
