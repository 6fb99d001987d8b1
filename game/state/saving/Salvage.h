#pragma once

#include <optional>
#include <string>

#include "engine/core/FunctionRef.h"
#include "engine/core/fields/Json.h"
#include "engine/core/text/ParseNumber.h"
#include "game/common/data/Json.h"

namespace tallivar {

// For a saved map or list that can't be read as a whole, so that one bad entry costs only itself.

// The entry's text as JSON; null if there is none or it doesn't parse.
inline Json ParseForSalvage(const std::string* text) {
    try {
        return text ? Json::Parse(*text) : Json();
    } catch (const JsonError&) {
        return {};
    }
}

// None if it doesn't fit.
template <class T>
std::optional<T> Salvage(const Json& part) {
    try {
        return JsonUtil::FromJson<T>(part.Dump());
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

// Visits the members of a record whose keys are whole numbers.
inline void ForEachNumbered(const Json& record, FunctionRef<void(int, const Json&)> visit) {
    if (!record.IsRecord()) return;
    for (const JsonMember& member : record.Members()) {
        if (const std::optional<int> number = ParseNumber<int>(member.key)) visit(*number, member.value);
    }
}

}  // namespace tallivar
