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

// JSON as remote services speak it: unknown members are skipped, missing and null ones stay as they are, and a number serves as a text.
class ServiceJson {
public:
    template <class T>
    static std::string ToJson(const T& record) {
        return WriteJson(ViewOf(record)).Dump();
    }

    // None if the text is no JSON record, or a member is of the wrong kind. That is logged without quoting the text.
    template <class T>
    static std::optional<T> FromJson(std::string_view text) {
        std::optional<T> record(std::in_place);
        if (!Read(text, ViewOf(*record))) record.reset();
        return record;
    }

    // An unreadable reply gives an empty record. Either way it keeps the text.
    template <class T>
    static T ParserResponse(const std::string& text) {
        T response = FromJson<T>(text).value_or(T());
        response.responseText = text;
        return response;
    }

    // Without a word in the log.
    static std::optional<Json> TryParse(std::string_view text);
    // A text as it is, null as the empty text, anything else as it is written.
    static std::string TextOf(const Json& value);

private:
    static bool Read(std::string_view text, ValueView record);
};

// A map that travels as a list of {"Key", "Value"} records.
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
