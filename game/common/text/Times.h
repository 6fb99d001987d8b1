#pragma once

// The clock on the wall:
//   GetTimeStamp, SecondsToTime, SecondsToMinutes; the texts "03:20" are in Text.h
//   BeginCountTime, EndCountTime   a stopwatch that writes to the log

#include <string_view>

#include "engine/core/time/Calendar.h"

namespace tallivar {

// Seconds since 1970 began in the same zone as the date, so not since the same moment everywhere.
double GetTimeStamp(const DateTime& date);
double GetTimeStamp();

struct TimeParts {
    int hours = 0, minutes = 0, seconds = 0;

    bool operator==(const TimeParts&) const = default;
};
// Less than nothing counts as nothing. The second drops the seconds, or rounds them up to a minute.
TimeParts SecondsToTime(int seconds);
TimeParts SecondsToMinutes(int seconds, bool roundUp = false);

// The end logs "message 0.125s", and is the next beginning.
void BeginCountTime(std::string_view message = {});
void EndCountTime(std::string_view message);

}  // namespace tallivar
