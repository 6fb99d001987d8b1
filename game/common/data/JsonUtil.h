#pragma once

// The game's habits with JSON, which decide what a save holds:
//   - A member that the text lacks becomes zero or empty, whatever the constructor put there. One that the class lacks is skipped.
//   - Lists and maps that already hold something are added to, so no saved class may fill one beforehand.
//   - The text is compact and names no classes. Null, 0 and false are written, and enums are numbers.
//   - A failure is one line in the log, and is then thrown as JsonError.
// For JSON without a class see JsonDocuments.h.

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/fields/JsonFields.h"

namespace tallivar {

// Described classes to text and back, with those habits.
class JsonUtil {
public:
    template <class T>
    static std::string ToJson(const T& data) {
        return Write(ViewOf(data));
    }

    // None for an empty text, and for "null".
    template <class T>
    static std::optional<T> FromJson(std::string_view json) {
        std::optional<T> value(std::in_place);
        if (!Read(json, ViewOf(*value))) value.reset();
        return value;
    }
    // Null for an empty text.
    static Json FromJson(std::string_view json);

    // The same for values whose class is known only when the game runs. `Read` answers false where `FromJson` answers none.
    static std::string Write(ValueView value);
    static bool Read(std::string_view json, ValueView value);
};

// Reads plainly, in spite of its name: what the text lacks stays as the constructor left it, and so does everything for an empty text.
template <class T>
T JsonSerialize(std::string_view json) {
    return json.empty() ? T{} : FromJson<T>(Json::Parse(json), {.addToLists = true, .ignoreUnknown = true});
}

}  // namespace tallivar
