/*
 * Parses numbers and flags, and trims, splits and replaces text. The Try functions trim blanks,
 * demand that the whole rest is valid and return nothing otherwise. ToInt32 and ToFloat turn that
 * into 0, while ToBool throws. Trimmed and SplitText return views into the caller's text, which
 * must outlive them.
 */
#include "game/common/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace tallivar {
namespace {

// The whole text must be the number. from_chars never asks the locale, but it refuses a plus sign.
template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    // The plus of "+-5" stays, so that the text is refused instead of being read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    const char* end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    // Refuses empty text, numbers out of range such as 3000000000 for an int, and leftovers as in
    // "12px".
    if (error != std::errc() || stop != end) return std::nullopt;
    return number;
}

// Changes ASCII letters only, so the bytes of other UTF-8 characters must match exactly.
char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter; }

}  // namespace

std::optional<int> TryToInt32(std::string_view text) { return ParseWhole<int>(Trimmed(text)); }

std::optional<float> TryToFloat(std::string_view text) {
    std::string digits(Trimmed(text));
    const auto wholePartEnd = digits.begin() + std::min(digits.find_first_of(".eE"), digits.size());
    // Drops commas before the decimal point or exponent: "1,234.5" becomes 1234.5. Their spacing
    // isn't checked, so "1,5" is 15. A leading comma or one after the point stays, and makes the
    // parser refuse the text.
    if (!digits.starts_with(',')) digits.erase(std::remove(digits.begin(), wholePartEnd, ','), wholePartEnd);

    const std::optional<float> number = ParseWhole<float>(digits);
    // from_chars also reads "inf" and "nan", which are refused here.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

int ToInt32(std::string_view text) { return TryToInt32(text).value_or(0); }

float ToFloat(std::string_view text) { return TryToFloat(text).value_or(0.f); }

std::optional<bool> TryToBool(std::string_view text) {
    if (EqualsIgnoringCase(Trimmed(text), "true")) return true;
    if (EqualsIgnoringCase(Trimmed(text), "false")) return false;
    return std::nullopt;
}

bool ToBool(std::string_view text) {
    // Only truly empty text means false. Text of nothing but blanks gets past this line and
    // throws.
    if (text.empty()) return false;
    if (const std::optional<bool> flag = TryToBool(text)) return *flag;
    throw std::invalid_argument("\"" + std::string(text) + "\" is neither true nor false");
}

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\n\v\f\r";
    const size_t first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::vector<std::string_view> SplitText(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (size_t cut = text.find(separator); cut != std::string_view::npos; cut = text.find(separator)) {
        pieces.push_back(text.substr(0, cut));
        text.remove_prefix(cut + 1);
    }
    // The rest after the last separator is a piece too, even if empty: "a,,b" gives "a", "" and
    // "b", and empty text gives one empty piece.
    pieces.push_back(text);
    return pieces;
}

std::string GetNamePart(std::string_view name, int index) {
    const std::vector<std::string_view> parts = SplitText(name, '_');
    // Counts from 0: part 1 of "hero_run_01" is "run".
    return index >= 0 && index < std::ssize(parts) ? std::string(parts[index]) : std::string();
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, {}, Lower, Lower); }

void ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
    if (what.empty()) return;
    // The search goes on behind the inserted text, so replacing "a" with "aa" ends. An empty
    // `what` would match everywhere and never end, hence the test above.
    for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + with.size())) text.replace(at, what.size(), with);
}

}  // namespace tallivar
