// Reads and writes described values as JSON.
//
//     vectors, Quat     [1, 2, 3]; a Quat as its angles           lists, sets, arrays     [...]
//     Colour            "#ffb02e", "#ffb02e80"                    maps                    { "12": ... }, keys as text
//     enums             "Upright", 2, or ["Left", "Top"] joined   optionals, pointers     null or the value
//     a class family    { "is": "BurnBuff", "damage": 3 }         AssetRef                its address
//     Ref, Event        paths and listeners, in templates only
#pragma once

#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/fields/Fields.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// Converts references and events to and from JSON, as templates need it. Without such an object they are written as null and can't be read.
// The functions for reading throw JsonError.
class JsonLinks {
public:
    virtual Object& FindObject(std::string_view path, const std::type_info& kind) = 0;
    virtual void ReadListeners(ValueView event, const Json& listeners) = 0;
    virtual Json PathTo(const Object& target, const std::type_info& kind) = 0;
    virtual Json WriteListeners(ValueView event) = 0;

protected:
    ~JsonLinks() = default;
};

struct JsonOptions {
    // Options for reading.
    bool resetAbsent = false;    // fields that the text lacks become zero or empty, instead of staying as they are
    bool addToLists = false;     // adds to lists, sets and maps, and fills existing objects behind pointers
    bool ignoreUnknown = false;  // members that the class lacks are no error
    // If set, each error is added to this list and reading goes on. Otherwise the first one is thrown as JsonError. Errors look like `Glow
    // has no field "color"` and `Lamp.wicks[2].length: expected a number, found "long"`.
    std::vector<std::string>* problems = nullptr;

    // Options for writing. An enum can be written as its name or its number, and both can always be read.
    bool enumsAsNumbers = false;
    bool nameClasses = true;  // writes "is" if an object's class differs from its pointer's

    JsonLinks* links = nullptr;
};

void ReadJson(ValueView value, const Json& json, const JsonOptions& options = {});
// Reads a single member of a record into the object. Doesn't call the class's AfterReading.
void ReadJsonMember(ValueView object, std::string_view name, const Json& json, const JsonOptions& options = {});
// Writes any described value as JSON. Throws JsonError if an object refers back to itself.
Json WriteJson(ValueView value, const JsonOptions& options = {});

template <class T>
void FromJson(T& value, const Json& json, const JsonOptions& options = {}) {
    ReadJson(ViewOf(value), json, options);
}

template <class T>
T FromJson(const Json& json, const JsonOptions& options = {}) {
    T value{};
    ReadJson(ViewOf(value), json, options);
    return value;
}

template <class T>
Json ToJson(const T& value, const JsonOptions& options = {}) {
    return WriteJson(ViewOf(value), options);
}

// Converts values to and from plain text, as in a map's keys or typed commands: texts and enums without quotes, "True" in any case, "1, 2"
// for a vector, everything else as JSON. ReadText throws JsonError.
void ReadText(ValueView value, std::string_view text);
std::string WriteText(ValueView value, const JsonOptions& options = {});

// Finds a colour by its name, and returns false if there is none. Set before main by the code that knows the names.
inline bool (*colourFinder)(std::string_view name, Colour& colour) = nullptr;

}  // namespace tallivar
