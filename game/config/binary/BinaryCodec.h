// Converts table rows to and from MessagePack. A record is an array of its described fields, without names. Fields that are missing at the
// end keep the constructor's value, and surplus entries are ignored.
//
//     int, enum    shortest form        float    always 32 bits        Text, List     nil or the value
//     I18n         [id, [[0, text], [1, I18n]...]]                     formula        [[group...]], group [[atom...]]
//     filter       [1, tag], [2, inner], [3, logic, [members]]         pair, range    nil or [int32, int32]
#pragma once

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/FieldType.h"

namespace tallivar {

class BaseConfig;

class BinaryFormatError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

inline constexpr int deepestBinaryNesting = 500;

// The number at the start of an array that stores a part of a tag filter, or a parameter of a text. It says which kind follows.
enum class BinaryFilterKind { Literal = 1, Negation, Group };
enum class BinaryParameterKind { String, NestedI18n };

// How a binary table's file is built: as an array of rows or, in the older form, as an array of pairs [key, row].
enum class BinaryTableForm { RowList, KeyedList };

struct BinaryRow {
    std::shared_ptr<void> row;  // null if the file contains nil instead of the row
    std::optional<std::string> key;
};

std::string EncodeBinary(ValueView value);
std::string EncodeBinaryRows(const BaseConfig& table);

// Read a value, or all rows of a table. They throw BinaryFormatError if the bytes are invalid, and ignore everything after the first value.
// `DecodeBinaryRows` returns nothing if the whole file is nil.
void DecodeBinary(std::string_view bytes, ValueView value, int depth = 0);
std::optional<std::vector<BinaryRow>> DecodeBinaryRows(std::string_view bytes, const BaseConfig& table, BinaryTableForm form);

}  // namespace tallivar
