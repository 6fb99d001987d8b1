/*
 * Fills numbered placeholders in a pattern. AppendFormat copies plain characters and hands each
 * placeholder to AppendPlace, which splits it into index, width and style, lets the argument
 * append itself and then pads the result. A styled number is turned into a NumberStyle for
 * AppendStyled, except that hexadecimal goes to AppendHex. The parts are appended straight to the
 * output, so AppendFormat has to undo them if a later placeholder fails.
 */
#include "engine/core/text/Format.h"

#include <cctype>
#include <charconv>

#include "engine/core/text/ParseNumber.h"

namespace tallivar {
namespace {

// How to write a number, parsed from a style such as "0.##" or "F2".
struct NumberStyle {
    int leastWhole = 1, leastDecimals = 0, mostDecimals = 0;
    bool thousands = false;
    double factor = 1;
    std::string_view before, after;
};

// The number after the letter of a style such as "X2".
int DigitsOf(std::string_view style, int fallback) { return Clamp(ParseNumber<int>(style.substr(1)).value_or(fallback), 0, 30); }

// Counts the signs of a picture: "0.0#" gives one whole digit, at least one decimal and at most
// two. Text before the first sign and after the last one is kept as prefix and suffix. Without any
// 0, "#.##" writes 0.5 as ".5".
NumberStyle ReadPicture(std::string_view style) {
    NumberStyle read;
    const size_t first = style.find_first_of("0#."), last = style.find_last_of("0#");
    if (last == std::string_view::npos) return read;
    read = {.leastWhole = 0, .before = style.substr(0, first), .after = style.substr(last + 1)};
    bool decimals = false;
    for (const char sign : style.substr(first, last + 1 - first)) {
        if (sign == '.') decimals = true;
        if (sign == ',') read.thousands = true;
        if (sign == '0') ++(decimals ? read.leastDecimals : read.leastWhole);
        if (decimals && (sign == '0' || sign == '#')) read.mostDecimals = std::min(read.mostDecimals + 1, 30);
    }
    if (read.after.find('%') != std::string_view::npos) read.factor = 100;
    return read;
}

// The style must not be empty. The letter counts in either case, and without a number after it F,
// N and P use two decimals and D one digit.
NumberStyle ReadStyle(std::string_view style) {
    const int decimals = DigitsOf(style, 2);
    switch (std::toupper(static_cast<unsigned char>(style[0]))) {
        case 'D': return {.leastWhole = DigitsOf(style, 1)};
        case 'F': return {.leastDecimals = decimals, .mostDecimals = decimals};
        case 'N': return {.leastDecimals = decimals, .mostDecimals = decimals, .thousands = true};
        case 'P': return {.leastDecimals = decimals, .mostDecimals = decimals, .factor = 100, .after = "%"};
        default: return ReadPicture(style);
    }
}

void AppendWholeDigits(std::string& out, std::string_view digits, const NumberStyle& style) {
    // Zero counts as no digits, so that leastWhole alone decides whether a "0" appears.
    if (digits == "0") digits = {};
    const int count = std::max<int>(digits.size(), style.leastWhole);
    for (int left = count; left > 0; --left) {
        out += left > static_cast<int>(digits.size()) ? '0' : digits[digits.size() - left];
        // Here "left" still includes the digit just written, so 1234567 gets its commas when it is
        // 7 and 4.
        if (style.thousands && left > 1 && left % 3 == 1) out += ',';
    }
}

// Halves are rounded away from zero, as people expect.
void AppendStyled(std::string& out, long double number, const NumberStyle& style) {
    const long double scale = std::pow(10.0L, style.mostDecimals);
    // The tiny factor lifts products that binary fractions leave just under a half: 1.005 with two
    // decimals becomes 1.01, not 1.00. Without decimals it is exactly 1, because it would change
    // whole numbers near 1e15.
    const long double size = std::round(std::abs(number) * style.factor * scale * (1 + 1e-15L * (style.mostDecimals > 0))) / scale;
    // The largest double has 309 whole digits and a percentage two more, which fits together with
    // the point and at most 30 decimals.
    char buffer[400];
    const std::string_view text(buffer, std::to_chars(buffer, std::end(buffer), size, std::chars_format::fixed, style.mostDecimals).ptr);
    const size_t point = std::min(text.find('.'), text.size());
    std::string_view decimals = text.substr(std::min(point + 1, text.size()));
    while (static_cast<int>(decimals.size()) > style.leastDecimals && decimals.ends_with('0')) decimals.remove_suffix(1);

    // A number that rounds to zero gets no minus: -0.001 with F2 is "0.00". The minus comes before
    // the prefix.
    if (number < 0 && size != 0) out += '-';
    out += style.before;
    AppendWholeDigits(out, text.substr(0, point), style);
    if (!decimals.empty()) out.append(".").append(decimals);
    out += style.after;
}

void AppendHex(std::string& out, long long whole, std::string_view style) {
    // A negative number in the range of int is written as 32 bits, so -1 gives FFFFFFFF. Lower
    // numbers take all 64 bits.
    const bool fitsInt = whole < 0 && whole >= std::numeric_limits<int>::min();
    const unsigned long long bits = fitsInt ? static_cast<unsigned>(whole) : static_cast<unsigned long long>(whole);
    char buffer[16];
    const std::string_view digits(buffer, std::to_chars(buffer, std::end(buffer), bits, 16).ptr);
    out.append(std::max<int>(DigitsOf(style, 1) - static_cast<int>(digits.size()), 0), '0');
    for (const char digit : digits) out += style[0] == 'X' ? static_cast<char>(std::toupper(digit)) : digit;
}

template <class T>
void AppendNumber(std::string& out, T number, std::string_view style) {
    char buffer[400];
    char* end = nullptr;
    if constexpr (std::integral<T>) {
        if (!style.empty()) return AppendStyled(out, number, ReadStyle(style));
        end = std::to_chars(buffer, std::end(buffer), number).ptr;
    } else {
        // The comparison also catches negative zero, which would otherwise be written as "-0".
        end = std::to_chars(buffer, std::end(buffer), number == 0 ? 0 : number, std::chars_format::fixed).ptr;
        // Rounding starts from the shortest decimal form, so 0.35f counts as 0.35, not as 0.3499999.
        double written = 0;
        std::from_chars(buffer, end, written);
        if (!style.empty() && std::isfinite(number)) return AppendStyled(out, written, ReadStyle(style));
    }
    out.append(buffer, end);
}

// Fills one placeholder, given without its braces.
bool AppendPlace(std::string& out, std::string_view place, std::span<const FormatArgument> arguments) {
    // A comma after the colon belongs to the style: in "0:#,##0" both positions are 1, so no width
    // is read. In "0,4:F1" they are 3 and 1.
    const size_t colon = std::min(place.find(':'), place.size()), comma = std::min(place.find(','), colon);
    const std::optional<size_t> index = ParseNumber<size_t>(place.substr(0, comma));
    const std::optional<int> width = comma < colon ? ParseNumber<int>(place.substr(comma + 1, colon - comma - 1)) : 0;
    if (!index || *index >= arguments.size() || !width || *width < -999 || *width > 999) return false;

    const size_t start = out.size();
    arguments[*index].AppendTo(out, place.substr(std::min(colon + 1, place.size())));
    const int missing = std::abs(*width) - static_cast<int>(out.size() - start);
    // A positive width pads on the left and a negative one on the right: 7 with width -3 gets two
    // spaces after it. Longer text is not cut.
    if (missing > 0) out.insert(*width > 0 ? start : out.size(), missing, ' ');
    return true;
}

}  // namespace

void FormatArgument::AppendTo(std::string& out, std::string_view style) const {
    switch (kind_) {
        case Kind::Text: out += text_; return;
        // Narrowed back to float, so that 0.1f is written as 0.1 and not with the further digits
        // of its double value.
        case Kind::Float: return AppendNumber(out, static_cast<float>(number_), style);
        case Kind::Double: return AppendNumber(out, number_, style);
        case Kind::Whole:
            if (style.starts_with('X') || style.starts_with('x')) return AppendHex(out, whole_, style);
            return AppendNumber(out, whole_, style);
        case Kind::Vector:
            for (int i = 0; i < whole_; ++i) AppendNumber(out += i == 0 ? "(" : ", ", vector_[i], style);
            out += ')';
    }
}

bool AppendFormat(std::string& out, std::string_view pattern, std::span<const FormatArgument> arguments) {
    const size_t start = out.size();
    for (size_t at = 0; at < pattern.size(); ++at) {
        const char sign = pattern[at];
        const bool doubled = (sign == '{' || sign == '}') && at + 1 < pattern.size() && pattern[at + 1] == sign;
        if (sign != '{' || doubled) {
            out += sign;
            at += doubled;
            continue;
        }
        const size_t close = pattern.find('}', at);
        if (close == std::string_view::npos || !AppendPlace(out, pattern.substr(at + 1, close - at - 1), arguments)) {
            // Drops what earlier placeholders wrote, but keeps the text that "out" held before the
            // call.
            out.replace(start, std::string::npos, pattern);
            return false;
        }
        at = close;
    }
    return true;
}

}  // namespace tallivar
