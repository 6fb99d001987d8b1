#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/time/Calendar.h"

namespace tallivar {

// Mainland identity numbers, names and ages. A year of two digits is 19yy.
class AntiUtil {
public:
    // Length, region, date and, for 18 characters, the check character.
    static bool CheckIDCard(std::string_view number);
    // "yyyy-MM-dd" from 18 characters, "yy-MM-dd" from 15, and "1900-01-01" from any other length.
    static std::string GetBrithdayFromIdCard(std::string_view number);
    // "男" or "女"; empty for another length.
    static std::string_view GetSexFromIdCard(std::string_view number);

    static std::optional<DateTime> ParseDate(std::string_view text);
    // In whole years, today
    static int GetAge(const DateTime& birthday);
    static bool IsBeyondAge(const DateTime& birthday, int age) { return GetAge(birthday) >= age; }

    static bool ContainChinese(std::string_view text);
    static bool IsChineseName(std::string_view text);
    static float MinutesToHour(int minutes) { return static_cast<float>(minutes) / 60; }
};

}  // namespace tallivar
