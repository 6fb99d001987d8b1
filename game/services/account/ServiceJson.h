#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/fields/FieldType.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"
#include "engine/core/fields/JsonFields.h"

namespace tallivar {

// Reads and writes the JSON of remote services. Unknown members are ignored, missing and null ones leave the value unchanged, and numbers
// are accepted as texts.
class ServiceJson {
public:
    template <class T>
    static std::string ToJson(const T& record) {
        return WriteJson(ViewOf(record)).Dump();
    }

    // Reads a record from JSON. The result is empty if the text isn't a JSON record or a member has the wrong type. This is logged without
    // quoting the text.
    template <class T>
    static std::optional<T> FromJson(std::string_view text) {
        std::optional<T> record(std::in_place);
        if (!Read(text, ViewOf(*record))) record.reset();
        return record;
    }

    // Reads a reply of the service. If it is invalid, the result is an empty record. `responseText` always contains the original text.
    template <class T>
    static T ParserResponse(const std::string& text) {
        T response = FromJson<T>(text).value_or(T());
        response.responseText = text;
        return response;
    }

    // Parses a text as JSON. If it is invalid, the result is empty, and nothing is logged.
    static std::optional<Json> TryParse(std::string_view text);
    // Converts a JSON value to a text: a text without its quotes, null as an empty text, and other values as JSON.
    static std::string TextOf(const Json& value);

private:
    static bool Read(std::string_view text, ValueView record);
};

// A map that is sent as a list of {"Key", "Value"} records.
template <class K, class V>
struct CustomDictionaryConverter {
    void ReadJson(const Json& json) {
        for (const Json& pair : json.Items()) map[FromJson<K>(pair["Key"])] = FromJson<V>(pair["Value"]);
    }
    Json WriteJson() const {
        Json list = Json::List();
        for (const auto& [key, value] : map) {
            Json& pair = list.Add(Json::Record());
            pair.Set("Key", ToJson(key));
            pair.Set("Value", ToJson(value));
        }
        return list;
    }

    std::map<K, V> map;
};

}  // namespace tallivar
