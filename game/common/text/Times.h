#pragma once

// Date and time:
//   GetTimeStamp, SecondsToTime, SecondsToMinutes; for texts like "03:20" see Text.h
//   BeginCountTime, EndCountTime   a stopwatch that writes to the log

#include <string_view>

#include "engine/core/time/Calendar.h"

namespace tallivar {

// Seconds since the beginning of 1970 in the date's own time zone, which isn't the same moment everywhere.
double GetTimeStamp(const DateTime& date);
double GetTimeStamp();

struct TimeParts {
    int hours = 0, minutes = 0, seconds = 0;

    bool operator==(const TimeParts&) const = default;
};
// Negative times count as 0. `SecondsToMinutes` drops the seconds, or rounds them up to a minute.
TimeParts SecondsToTime(int seconds);
TimeParts SecondsToMinutes(int seconds, bool roundUp = false);

// `EndCountTime` logs "message 0.125s" and starts the next measurement.
void BeginCountTime(std::string_view message = {});
void EndCountTime(std::string_view message);

}  // namespace tallivar
