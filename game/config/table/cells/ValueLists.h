// Small structured values inside one cell: entries are separated by ';', the values of an entry by '#'.
//
//     经验值#2;游戏币#(0,2)#1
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

// What separates the values of an entry: '#', '$', or nothing that can be read back.
enum class ParserType { normal, subValue, normalSub };
enum class SplitOptions { None, RemoveEmptyEntries };

// Reading. What stands in braces, or between the first and the last double quote, stays in one piece, braces and quotes included.
std::vector<std::string> SplitEx(std::string_view text, char separator, SplitOptions options);
std::vector<std::string> Parser2List(std::string_view text);
std::vector<int> Parser2IntList(std::string_view text);
std::vector<std::string> ParserValueList(std::string_view text, ParserType type = ParserType::normal);
// "1#2" or "1#2#3"; fewer than two values give zero.
Vec3 Parser2Vector3(std::string_view text);

// Writing. A value that holds a ';' of its own is put in braces.
std::string ValueListToText(std::vector<std::string> values, ParserType type = ParserType::normal);
std::string EntriesToText(std::span<const std::string> entries, ParserType type = ParserType::normal, bool isChild = false);

// Single values. Unlike a cell of its own, a flag here is true unless it is empty, "0" or "false".
bool ToBool(std::string_view value);
// A member's exact name or a number, with blanks around it allowed.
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
