/*
 * Searches a name table from the front, so the first match counts: if two names share a value,
 * both are read, but only the first is found for writing.
 */
#include "engine/core/fields/EnumNames.h"

#include <algorithm>

namespace tallivar {

std::string_view FindEnumName(std::span<const EnumName> names, std::int64_t value) {
    const auto found = std::ranges::find(names, value, &EnumName::value);
    return found == names.end() ? std::string_view() : found->name;
}

std::optional<std::int64_t> FindEnumValue(std::span<const EnumName> names, std::string_view name) {
    const auto found = std::ranges::find(names, name, &EnumName::name);
    return found == names.end() ? std::nullopt : std::optional(found->value);
}

}  // namespace tallivar
