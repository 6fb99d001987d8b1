/*
 * Splits the text of a cell into entries and values, and joins them again. The list readers and
 * the normal form of ParserValueList rest on SplitEx, which leaves braces and quotes in the
 * pieces, so that a nested piece can be split again by a later call. The writers add braces where
 * SplitEx would otherwise cut a value apart.
 */
#include "game/config/table/cells/ValueLists.h"

#include <algorithm>

#include "game/common/Lists.h"

namespace tallivar::ConfigUtil {
namespace {

// Returns the position of the last double quote on the line that contains the first one.
std::size_t EndOfQuotedSpan(std::string_view text, std::size_t firstQuote) {
    return text.substr(0, text.find('\n', firstQuote)).rfind('"');
}

std::string_view EntrySeparator(ParserType type) {
    if (type == ParserType::normal) return ";";
    return type == ParserType::subValue ? "$" : " ";
}

}  // namespace

std::vector<std::string> SplitEx(std::string_view text, char separator, SplitOptions options) {
    if (text.empty()) return {};
    const std::size_t firstQuote = text.find('"');
    std::vector<std::string> pieces;
    std::size_t begin = 0;
    int depth = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        // Jumps to the last quote of the line, so separators and braces in between aren't seen.
        // This happens once per text: "a;b";c gives two pieces, but "a";"b" stays one piece.
        if (at == firstQuote) at = EndOfQuotedSpan(text, at);
        depth += (text[at] == '{') - (text[at] == '}');
        // Inside braces a separator is ordinary text. A '{' that is never closed keeps the rest in
        // one piece.
        if (text[at] != separator || depth > 0) continue;
        pieces.emplace_back(text.substr(begin, at - begin));
        begin = at + 1;
    }
    // The text after the last separator is also a piece, even if it is empty: "a;" gives "a" and
    // "" unless empty entries are removed.
    pieces.emplace_back(text.substr(begin));
    if (options == SplitOptions::RemoveEmptyEntries) std::erase(pieces, "");
    return pieces;
}

std::vector<std::string> Parser2List(std::string_view text) { return SplitEx(text, ';', SplitOptions::RemoveEmptyEntries); }

// Empty entries are skipped and don't count as 0, so "1;;3" gives two numbers, and positions can
// differ from those in the text.
std::vector<int> Parser2IntList(std::string_view text) {
    std::vector<int> numbers;
    for (const std::string& piece : Parser2List(text)) numbers.push_back(ToInt32(piece));
    return numbers;
}

std::vector<std::string> ParserValueList(std::string_view text, ParserType type) {
    if (type == ParserType::normal) return SplitEx(text, '#', SplitOptions::None);
    if (type != ParserType::subValue) return {};
    const std::vector<std::string_view> pieces = SplitText(text, '$');
    return {pieces.begin(), pieces.end()};
}

Vec3 Parser2Vector3(std::string_view text) {
    const std::vector<std::string> values = ParserValueList(text);
    if (values.size() < 2) return Vec3(0);
    return {ToFloat(values[0]), ToFloat(values[1]), values.size() > 2 ? ToFloat(values[2]) : 0};
}

std::string ValueListToText(std::vector<std::string> values, ParserType type) {
    if (type != ParserType::normal) return type == ParserType::subValue ? ToStringJoin(values, "$") : "";
    for (std::string& value : values) {
        // Asking SplitEx itself avoids double braces: a;b becomes {a;b}, while {a;b} is already
        // one piece and stays as it is.
        if (SplitEx(value, ';', SplitOptions::None).size() > 1) value = '{' + value + '}';
    }
    return ToStringJoin(values, "#");
}

std::string EntriesToText(std::span<const std::string> entries, ParserType type, bool isChild) {
    const std::string text = ToStringJoin(entries, EntrySeparator(type));
    // The braces keep a child list together when the list around it is split: 1 and 2 become
    // "{1;2}".
    return isChild ? '{' + text + '}' : text;
}

bool ToBool(std::string_view value) { return !value.empty() && value != "0" && !EqualsIgnoringCase(value, "false"); }

// Names are tried before numbers. A number isn't compared with the members, so the result may be a
// value that no member has.
std::optional<int> TryToMember(std::span<const EnumName> names, std::string_view value) {
    if (const auto named = FindEnumValue(names, Trimmed(value))) return static_cast<int>(*named);
    return TryToInt32(value);
}

}  // namespace tallivar::ConfigUtil
