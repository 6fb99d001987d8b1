// Described values from and to JSON.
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

// Gives references and events their meaning. Without one they are written as null and can't be read. The first two throw JsonError.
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
    // Reading.
    bool resetAbsent = false;    // a field that the text lacks becomes zero or empty, instead of staying as it is
    bool addToLists = false;     // lists, sets and maps keep what they hold, and objects behind pointers are filled in place
    bool ignoreUnknown = false;  // a member that the class lacks is no fault
    // If given, each fault becomes a line here and the rest is still read. If not, the first one is thrown as JsonError.
    // `Glow has no field "color"`, `Lamp.wicks[2].length: expected a number, found "long"`.
    std::vector<std::string>* problems = nullptr;

    // Writing. Either form of an enum is always read.
    bool enumsAsNumbers = false;
    bool nameClasses = true;  // "is", where the object behind a pointer is of another class than the pointer

    JsonLinks* links = nullptr;
};

void ReadJson(ValueView value, const Json& json, const JsonOptions& options = {});
// One member of a record into an object. This doesn't run the class's AfterReading.
void ReadJsonMember(ValueView object, std::string_view name, const Json& json, const JsonOptions& options = {});
// Throws JsonError for objects that lead back to themselves.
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

// A value from and to bare text, as in a map's key or a typed command: texts and enums without quotes, "True" in any case, "1, 2" for a
// vector, all else as JSON. ReadText throws JsonError.
void ReadText(ValueView value, std::string_view text);
std::string WriteText(ValueView value, const JsonOptions& options = {});

// Colours may also be named. The owner of the names fills this in before main; it answers false for an unknown name.
inline bool (*colourFinder)(std::string_view name, Colour& colour) = nullptr;

}  // namespace tallivar
