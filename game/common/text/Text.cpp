/*
 * Reads numbers, words, vectors and colours from text and formats numbers, colours and times. The
 * number readers trim, share `ParseSigned`, and fall back to 0 through their `TryTo` forms. The
 * vector readers go through `SplitText` and `FloatGet`, which takes the first number it finds and
 * ignores what surrounds it. `ToBool` and `HexToColor` throw instead. `RemoveRichTags` collects
 * the names of closing tags, and for each name the openings to delete.
 */
#include "game/common/text/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/core/text/Format.h"
#include "engine/core/text/ParseNumber.h"

namespace tallivar {
namespace {

// Also accepts a plus sign, which tables may contain.
template <class Number>
std::optional<Number> ParseSigned(std::string_view text) {
    // In "+-5" the plus stays, because without it the text would read as -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    return ParseNumber<Number>(text);
}

char Lower(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter; }

// Returns the names of all closing tags, in the order of the text.
std::vector<std::string> ClosedTags(std::string_view text) {
    std::vector<std::string> names;
    for (size_t at = text.find("</"); at != std::string_view::npos; at = text.find("</", at + 2)) {
        if (const size_t end = text.find('>', at); end != std::string_view::npos) names.emplace_back(text.substr(at + 2, end - at - 2));
    }
    return names;
}

// Returns the opening tags with this name, including their values, that have no space between them and the closing tag.
std::vector<std::string> OpeningsAroundOneWord(std::string_view text, const std::string& name) {
    std::vector<std::string> openings;
    for (size_t at = text.find("<" + name); at != std::string_view::npos; at = text.find("<" + name, at + 1)) {
        const std::string_view word = text.substr(at, text.find_first_of(" \t\n\r", at) - at);
        if (word.find("</" + name + ">") == std::string_view::npos) continue;
        // The closing tag found in the word guarantees that this index exists. The character tells
        // "<b>" and "<b=1>" from "<bold>", which also begins with "<b".
        const char afterName = word[name.size() + 1];
        if (afterName == '>' || afterName == '=') openings.emplace_back(word.substr(0, word.find('>') + 1));
    }
    return openings;
}

template <int N>
glm::vec<N, float> ParseVector(std::string_view text) {
    const std::vector<std::string_view> parts = SplitText(text, ',');
    glm::vec<N, float> vector(0);
    // One missing part makes the whole vector zero: "3,5" read as three axes gives 0, 0, 0.
    if (parts.size() < N) return vector;
    for (int axis = 0; axis < N; ++axis) vector[axis] = FloatGet(parts[axis]);
    return vector;
}

}  // namespace

std::optional<int> TryToInt32(std::string_view text) { return ParseSigned<int>(Trimmed(text)); }

std::optional<float> TryToFloat(std::string_view text) {
    std::string digits(Trimmed(text));
    const auto wholePartEnd = digits.begin() + std::min(digits.find_first_of(".eE"), digits.size());
    // Commas are removed only before the point or exponent, however many digits lie between them:
    // "1,234.5" becomes "1234.5" and "1,2" becomes "12". A text that begins with a comma keeps
    // them all.
    if (!digits.starts_with(',')) digits.erase(std::remove(digits.begin(), wholePartEnd, ','), wholePartEnd);

    const std::optional<float> number = ParseSigned<float>(digits);
    // Infinity and NaN count as invalid, so `ToFloat` gives 0 for them.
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
    // Blank isn't empty here: a single space goes on to the exception.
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
    pieces.push_back(text);
    return pieces;
}

std::string GetNamePart(std::string_view name, int index) {
    const std::vector<std::string_view> parts = SplitText(name, '_');
    return index >= 0 && index < std::ssize(parts) ? std::string(parts[index]) : std::string();
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return std::ranges::equal(a, b, {}, Lower, Lower); }

void ReplaceAll(std::string& text, std::string_view what, std::string_view with) {
    // An empty `what` is found at every position, so the loop wouldn't end. Neither view may point
    // into `text`, which each replacement changes.
    if (what.empty()) return;
    for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at + with.size())) text.replace(at, what.size(), with);
}

std::string RemoveRichTags(std::string text) {
    for (const std::string& name : ClosedTags(text)) {
        // The names and openings are copies and stay valid while `text` changes. In "<b>Hi</b>
        // <i>you all</i>" only the pair around Hi is removed, as a space follows "<i>you".
        for (const std::string& opening : OpeningsAroundOneWord(text, name)) {
            ReplaceAll(text, opening, "");
            ReplaceAll(text, "</" + name + ">", "");
        }
    }
    return text;
}

float FloatGet(std::string_view text) {
    const size_t first = text.find_first_of("0123456789");
    if (first == std::string_view::npos) return 0;
    float number = 0;
    // If this fails, `number` stays 0. The minus must stand directly before the digit: "x=-2.5m"
    // gives -2.5, but "- 5" gives 5.
    std::from_chars(text.data() + first, text.data() + text.size(), number, std::chars_format::fixed);
    return first > 0 && text[first - 1] == '-' ? -number : number;
}

Vec2 Vector2Parse(std::string_view text) { return ParseVector<2>(text); }

Vec3 Vector3Parse(std::string_view text) { return ParseVector<3>(text); }

Vec4 Vector4Parse(std::string_view text) { return ParseVector<4>(text); }

std::string ToHex(Colour colour) {
    const Colour bytes = colour * 255;
    return Format("{0:X2}{1:X2}{2:X2}{3:X2}", RoundToInt(bytes.r), RoundToInt(bytes.g), RoundToInt(bytes.b), RoundToInt(bytes.a));
}

Colour HexToColor(std::string_view text) {
    constexpr size_t digits = 8;
    // The '#' is added here, so the text must come without one. Characters after the eighth are
    // ignored.
    const std::optional<Colour> colour = Colour::Parse("#" + std::string(text.substr(0, digits)));
    if (text.size() < digits || !colour) throw std::invalid_argument("\"" + std::string(text) + "\" is no colour of eight digits");
    return *colour;
}

std::string FillZero(int number, int places) {
    const std::string digits = std::to_string(number);
    // The cast keeps the difference signed, so a number longer than `places` gets no zeros. -5
    // with four places gives "00-5".
    return std::string(std::max(places - static_cast<int>(digits.size()), 0), '0') + digits;
}

std::string ConvertSeconds(int seconds) {
    return Format(seconds < 3600 ? "{1:D2}:{2:D2}" : "{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

std::string FormatTime_MMSS_TimeSpan(float seconds) {
    // Rounding to milliseconds before the division lifts values just below a whole second: 59.9996
    // becomes 60000 and shows "01:00", while 59.9 shows "00:59".
    const std::int64_t whole = std::llrint(seconds * 1000.0) / 1000;
    return Format("{0:00}:{1:00}", whole / 60, whole % 60);
}

}  // namespace tallivar
