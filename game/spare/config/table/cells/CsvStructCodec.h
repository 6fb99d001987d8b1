// Reads small described records from a cell: "1===2" by position, or "b=2===a=1" by name in any letter case. Several records are separated
// by ';'. Invalid values become zero.
#pragma once

#include <string_view>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "game/common/text/Text.h"

namespace tallivar::CsvStructCodec {

// The position of a field in the cell. Marked fields come first, sorted by this number. The others follow in the order of the description.
inline constexpr MarkKind CsvIndex{"CsvIndex"};
inline constexpr std::string_view usualFieldSeparator = "===";

void ParseInto(ValueView record, std::string_view raw, std::string_view fieldSeparator);

template <class T>
T ParseStruct(std::string_view raw, std::string_view fieldSeparator = usualFieldSeparator) {
    T record{};
    ParseInto(ViewOf(record), raw, fieldSeparator);
    return record;
}

template <class T>
std::vector<T> ParseStructArray(std::string_view raw, char structSeparator = ';', std::string_view fieldSeparator = usualFieldSeparator) {
    std::vector<T> records;
    for (const std::string_view piece : SplitText(raw, structSeparator)) {
        if (!piece.empty()) records.push_back(ParseStruct<T>(piece, fieldSeparator));
    }
    return records;
}

}  // namespace tallivar::CsvStructCodec
