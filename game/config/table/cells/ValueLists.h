// Reads and writes lists of values in a cell. Entries are separated by ';', and the values of an entry by '#'.
//
//     经验值#2;游戏币#(0,2)#1          experience; coins with a range and an id
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"
#include "game/common/text/Text.h"

namespace tallivar::ConfigUtil {

// The separators of a list. `normal` has ';' between entries and '#' between the values of an entry, `subValue` has '$' for both.
// `normalSub` has spaces between entries and nothing for values, so only `EntriesToText` supports it.
enum class ParserType { normal, subValue, normalSub };
enum class SplitOptions { None, RemoveEmptyEntries };

// Functions for reading. Text in braces, or between the first and the last double quote, isn't split, and keeps its braces or quotes.
std::vector<std::string> SplitEx(std::string_view text, char separator, SplitOptions options);
std::vector<std::string> Parser2List(std::string_view text);
std::vector<int> Parser2IntList(std::string_view text);
std::vector<std::string> ParserValueList(std::string_view text, ParserType type = ParserType::normal);
// Reads a vector such as "1#2" or "1#2#3". Fewer than two values give zero.
Vec3 Parser2Vector3(std::string_view text);

// Functions for writing. A value that contains a ';' is put in braces.
std::string ValueListToText(std::vector<std::string> values, ParserType type = ParserType::normal);
std::string EntriesToText(std::span<const std::string> entries, ParserType type = ParserType::normal, bool isChild = false);

// Reads a flag in a list of values. Unlike a flag in a cell of its own, it is true unless the text is empty, "0" or "false".
bool ToBool(std::string_view value);
// Reads an enum's value from a member's exact name or a number. Spaces around it are ignored.
std::optional<int> TryToMember(std::span<const EnumName> names, std::string_view value);

template <class E>
E ToIntEnum(std::string_view value) {
    return static_cast<E>(ToInt32(value));
}
template <class E>
E ToStringEnum(std::string_view value) {
    return static_cast<E>(TryToMember(EnumNames<E>, value).value_or(0));
}

}  // namespace tallivar::ConfigUtil
