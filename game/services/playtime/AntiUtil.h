#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/time/Calendar.h"

namespace tallivar {

// Checks and reads Chinese identity numbers, names and ages. Years with two digits are 19yy.
class AntiUtil {
public:
    // Returns whether an identity number is valid. Checks its length, region and date, and the check character of numbers with 18
    // characters.
    static bool CheckIDCard(std::string_view number);
    // Returns the birthday in an identity number: "yyyy-MM-dd" for 18 characters, "yy-MM-dd" for 15, and "1900-01-01" for any other length.
    static std::string GetBrithdayFromIdCard(std::string_view number);
    // Returns the sex in an identity number: "男" (male), "女" (female), or an empty text if the number's length is wrong.
    static std::string_view GetSexFromIdCard(std::string_view number);

    static std::optional<DateTime> ParseDate(std::string_view text);
    // Return a person's age today in whole years, and whether it is at least `age`
    static int GetAge(const DateTime& birthday);
    static bool IsBeyondAge(const DateTime& birthday, int age) { return GetAge(birthday) >= age; }

    static bool ContainChinese(std::string_view text);
    static bool IsChineseName(std::string_view text);
    static float MinutesToHour(int minutes) { return static_cast<float>(minutes) / 60; }
};

}  // namespace tallivar
