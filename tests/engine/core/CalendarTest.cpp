/*
 * Checks calendar arithmetic across a time zone, a leap day and the start of Unix time.
 */
#include "engine/core/time/Calendar.h"

#include <gtest/gtest.h>

namespace tallivar {
namespace {

TEST(Calendar, ShowsTheDayThatWasSetInItsZone) {
    Calendar calendar;
    // 07:05 in a zone eight hours ahead is 23:05 UTC on the day before, the leap day.
    calendar.Set({2024, 3, 1, 7, 5}, 8 * 3600);
    EXPECT_EQ(calendar.UnixSeconds(), 1709247900);
    EXPECT_EQ(calendar.UtcNow().ToText(), "2024-02-29 23:05:00");
    EXPECT_EQ(calendar.Now().Weekday(), 5);

    calendar.Advance(17 * 3600);
    EXPECT_EQ(calendar.Now().ToText("dd.MM.yyyy, HH:mm"), "02.03.2024, 00:05");
    EXPECT_EQ(calendar.Now().Midnight().PlusDays(-2), (DateTime{2024, 2, 29}));
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1), (DateTime{1969, 12, 31, 23, 59, 59, 999}));
}

}  // namespace
}  // namespace tallivar
