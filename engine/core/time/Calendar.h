#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace tallivar {

// A date and a time of day without a time zone. Conversions take one, in seconds east of Greenwich.
struct DateTime {
    int year = 1970, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0, millisecond = 0;

    static DateTime FromUnixMilliseconds(int64_t milliseconds, int zone = 0);
    static DateTime FromUnixSeconds(int64_t seconds, int zone = 0) { return FromUnixMilliseconds(seconds * 1000, zone); }
    int64_t UnixMilliseconds(int zone = 0) const;
    int64_t UnixSeconds(int zone = 0) const { return (UnixMilliseconds(zone) - millisecond) / 1000; }

    // The day of the week. 0 is Sunday.
    int Weekday() const;
    DateTime Midnight() const { return {year, month, day}; }
    DateTime PlusSeconds(int64_t seconds) const { return FromUnixMilliseconds(UnixMilliseconds() + seconds * 1000); }
    DateTime PlusDays(int days) const { return PlusSeconds(int64_t{days} * 86400); }

    // Formats the date by replacing yyyy, MM, dd, HH, mm, ss and fff in the pattern. Other characters stay.
    std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    auto operator<=>(const DateTime&) const = default;
};

// The player's date and time of day: The<Calendar>(). All code asks this instead of the system, so that tests and scripts can set the date.
class Calendar {
public:
    int64_t UnixMilliseconds() const;
    int64_t UnixSeconds() const { return UnixMilliseconds() / 1000; }
    // The time zone, in seconds east of Greenwich.
    int Zone() const;
    DateTime Now() const { return DateTime::FromUnixMilliseconds(UnixMilliseconds(), Zone()); }
    DateTime UtcNow() const { return DateTime::FromUnixMilliseconds(UnixMilliseconds()); }

    // Stops the clock at this date and time until the next Set.
    void Set(const DateTime& local, int zone = 0) { fixed_ = Fixed{local.UnixMilliseconds(zone), zone}; }
    void Advance(int64_t seconds) { fixed_ = Fixed{UnixMilliseconds() + seconds * 1000, Zone()}; }

private:
    struct Fixed {
        int64_t unixMilliseconds;
        int zone;
    };

    std::optional<Fixed> fixed_;
};

}  // namespace tallivar
