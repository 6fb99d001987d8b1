/*
 * Checks Chinese identity numbers, reads the birthday and sex from them, and judges ages and
 * names. CheckIDCard is the full check; the two functions that read a number look only at its
 * length, so call it first. Birthdays go as text from GetBrithdayFromIdCard to ParseDate, whose
 * date GetAge compares with today's.
 */
#include "game/services/playtime/AntiUtil.h"

#include <algorithm>
#include <cctype>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/core/The.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"
#include "engine/core/time/Calendar.h"
#include "engine/text/Utf8.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

bool IsAllDigits(std::string_view text) { return text.find_first_not_of("0123456789") == text.npos; }
bool IsChineseLetter(char32_t letter) { return letter >= U'\u4E00' && letter <= U'\u9FBB'; }

bool IsKnownRegion(std::string_view number) {
    static constexpr int regions[] = {11, 12, 13, 14, 15, 21, 22, 23, 31, 32, 33, 34, 35, 36, 37, 41, 42, 43,
                                      44, 45, 46, 50, 51, 52, 53, 54, 61, 62, 63, 64, 65, 71, 81, 82, 91};
    return std::ranges::count(regions, ParseNumber<int>(number.substr(0, 2)).value_or(0)) > 0;
}

// Calculates the check character by ISO 7064, MOD 11-2.
char CheckCharacterOf(std::string_view digits) {
    static constexpr int weights[] = {7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2};
    // Needs at least 17 digits. A sum of 167, for example, leaves 2 when divided by 11, which
    // gives 'x'.
    int sum = 0;
    for (std::size_t i = 0; i < std::size(weights); ++i) sum += (digits[i] - '0') * weights[i];
    return "10x98765432"[sum % 11];
}

}  // namespace

bool AntiUtil::CheckIDCard(std::string_view number) {
    if (number.size() != 15 && number.size() != 18) return false;
    // The first 17 characters cover all of a number with 15, so only the 18th may be an x.
    if (!IsAllDigits(number.substr(0, 17)) || !IsKnownRegion(number) || !ParseDate(GetBrithdayFromIdCard(number))) return false;
    return number.size() == 15 || std::tolower(static_cast<unsigned char>(number.back())) == CheckCharacterOf(number);
}

std::string AntiUtil::GetBrithdayFromIdCard(std::string_view number) {
    if (number.size() == 18) return Format("{0}-{1}-{2}", number.substr(6, 4), number.substr(10, 2), number.substr(12, 2));
    if (number.size() == 15) return Format("{0}-{1}-{2}", number.substr(6, 2), number.substr(8, 2), number.substr(10, 2));
    return "1900-01-01";
}

std::string_view AntiUtil::GetSexFromIdCard(std::string_view number) {
    if (number.size() != 15 && number.size() != 18) return {};
    return (number[number.size() == 18 ? 16 : 14] - '0') % 2 != 0 ? "男" : "女";
}

std::optional<DateTime> AntiUtil::ParseDate(std::string_view text) {
    const std::vector<std::string_view> parts = SplitText(text, '-');
    // IsAllDigits accepts an empty text, hence the first test. At most four digits always fit an
    // int, so the results of ParseNumber are used below without a check.
    const auto isNumber = [](std::string_view part) { return !part.empty() && part.size() <= 4 && IsAllDigits(part); };
    if (parts.size() != 3 || !std::ranges::all_of(parts, isNumber)) return std::nullopt;
    const DateTime date{*ParseNumber<int>(parts[0]) + (parts[0].size() <= 2 ? 1900 : 0), *ParseNumber<int>(parts[1]),
                        *ParseNumber<int>(parts[2])};
    // The last test rejects days that the month lacks, such as 30 February, which PlusDays(0)
    // wouldn't give back unchanged.
    const bool exists = date.month >= 1 && date.month <= 12 && date.day <= 31 && date.PlusDays(0) == date;
    return exists ? std::optional(date) : std::nullopt;
}

int AntiUtil::GetAge(const DateTime& birthday) {
    const DateTime today = The<Calendar>().Now();
    // The pairs compare the month first, then the day. A birthday of 15 June 2010 gives 13 on 14
    // June 2024, and 14 a day later.
    return today.year - birthday.year - (std::pair(today.month, today.day) < std::pair(birthday.month, birthday.day) ? 1 : 0);
}

bool AntiUtil::ContainChinese(std::string_view text) { return std::ranges::any_of(ToLetters(text), IsChineseLetter); }

bool AntiUtil::IsChineseName(std::string_view text) {
    const std::u32string letters = ToLetters(text);
    // Counts letters, not UTF-8 bytes. Without the size test an empty text would pass all_of.
    return letters.size() >= 2 && std::ranges::all_of(letters, IsChineseLetter);
}

}  // namespace tallivar
