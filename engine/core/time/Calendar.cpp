/*
 * Converts between dates and milliseconds since 1970, and tells the current time and zone. The
 * zone is added on the way to a date and subtracted on the way back, so a round trip needs the
 * same one twice. A fixed time in Calendar replaces both the system's clock and its zone.
 */
#include "engine/core/time/Calendar.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <utility>

namespace tallivar {
namespace {

namespace chrono = std::chrono;

chrono::sys_days DayOf(const DateTime& date) { return chrono::year(date.year) / date.month / date.day; }

}  // namespace

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds, int zone) {
    const auto instant = chrono::sys_days() + chrono::milliseconds(milliseconds) + chrono::seconds(zone);
    // Rounds down and not toward zero, so that -1 millisecond in zone 0 becomes 23:59:59.999 on 31
    // December 1969.
    const auto midnight = chrono::floor<chrono::days>(instant);
    const chrono::year_month_day date(midnight);
    const int sinceMidnight = static_cast<int>((instant - midnight).count());
    return {.year = int(date.year()),
            .month = int(unsigned(date.month())),
            .day = int(unsigned(date.day())),
            .hour = sinceMidnight / 3'600'000,
            .minute = sinceMidnight / 60'000 % 60,
            .second = sinceMidnight / 1000 % 60,
            .millisecond = sinceMidnight % 1000};
}

int64_t DateTime::UnixMilliseconds(int zone) const {
    // Times beyond their range carry over: hour 25 is one o'clock on the next day.
    const auto instant = DayOf(*this) + chrono::hours(hour) + chrono::minutes(minute) + chrono::seconds(second - zone);
    return instant.time_since_epoch().count() * 1000 + millisecond;
}

int DateTime::Weekday() const { return chrono::weekday(DayOf(*this)).c_encoding(); }

std::string DateTime::ToText(std::string_view pattern) const {
    const std::pair<std::string_view, int> places[] = {{"yyyy", year}, {"MM", month},  {"dd", day},         {"HH", hour},
                                                       {"mm", minute}, {"ss", second}, {"fff", millisecond}};
    std::string text(pattern);
    for (const auto& [letters, number] : places) {
        std::string digits = std::to_string(number);
        // Pads to the length of the letters, so month 7 becomes "07". A longer number is not cut.
        digits.insert(0, letters.size() - std::min(letters.size(), digits.size()), '0');
        // The digits contain no pattern letters, so the search can go on from the same place.
        for (size_t at = text.find(letters); at != text.npos; at = text.find(letters, at)) text.replace(at, letters.size(), digits);
    }
    return text;
}

int64_t Calendar::UnixMilliseconds() const {
    if (fixed_) return fixed_->unixMilliseconds;
    return chrono::floor<chrono::milliseconds>(chrono::system_clock::now()).time_since_epoch().count();
}

int Calendar::Zone() const {
    if (fixed_) return fixed_->zone;
    // The offset is the one valid at this moment, so it changes with daylight saving time.
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return static_cast<int>(local.tm_gmtoff);
}

}  // namespace tallivar
