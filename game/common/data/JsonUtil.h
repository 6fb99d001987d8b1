#pragma once

// The game's rules for JSON, which also apply to saves:
//   - A member that is missing in the text becomes zero or empty, whatever the constructor has set. Unknown members are ignored.
//   - Lists and maps that aren't empty are added to, so the constructor of a saved class must not fill any.
//   - The text is compact and names no classes. Null, 0 and false are written, and enums are numbers.
//   - An error is logged in one line and then thrown as JsonError.
// For JSON without a class see JsonDocuments.h.

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/fields/JsonFields.h"

namespace tallivar {

// Converts described classes to JSON and back, by the game's rules that are listed at the head of this file.
class JsonUtil {
public:
    template <class T>
    static std::string ToJson(const T& data) {
        return Write(ViewOf(data));
    }

    // Reads an object from JSON. The result is empty for an empty text and for "null".
    template <class T>
    static std::optional<T> FromJson(std::string_view json) {
        std::optional<T> value(std::in_place);
        if (!Read(json, ViewOf(*value))) value.reset();
        return value;
    }
    // Parses JSON without converting it to a class. An empty text gives a JSON null.
    static Json FromJson(std::string_view json);

    // Convert values whose class is only known at run time. `Read` returns false if the text is empty or "null".
    static std::string Write(ValueView value);
    static bool Read(std::string_view json, ValueView value);
};

// Reads JSON, in spite of its name. Unlike with `JsonUtil`, members that are missing in the text keep the values set by the constructor. An
// empty text gives a default object.
template <class T>
T JsonSerialize(std::string_view json) {
    return json.empty() ? T{} : FromJson<T>(Json::Parse(json), {.addToLists = true, .ignoreUnknown = true});
}

}  // namespace tallivar
