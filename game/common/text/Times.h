#pragma once

// Date and time:
//   GetTimeStamp, SecondsToTime, SecondsToMinutes; for texts like "03:20" see Text.h
//   BeginCountTime, EndCountTime   a stopwatch that writes to the log

#include <string_view>

#include "engine/core/time/Calendar.h"

namespace tallivar {

// Returns the seconds since the beginning of 1970 in the date's own time zone. The same moment therefore gives different results in
// different time zones.
double GetTimeStamp(const DateTime& date);
double GetTimeStamp();

struct TimeParts {
    int hours = 0, minutes = 0, seconds = 0;

    bool operator==(const TimeParts&) const = default;
};
// Split a time into hours, minutes and seconds. Negative times count as 0. `SecondsToMinutes` sets the seconds to 0, and with `roundUp`
// counts a minute that has begun as a whole one.
TimeParts SecondsToTime(int seconds);
TimeParts SecondsToMinutes(int seconds, bool roundUp = false);

// Measure a time for the log. `EndCountTime` logs "message 0.125s" and starts the next measurement.
void BeginCountTime(std::string_view message = {});
void EndCountTime(std::string_view message);

}  // namespace tallivar
