#pragma once

// Code and tables hold ids of texts, never sentences. This turns them into the player's language:
//   I18n            an id with parameters, which may be ids again: "skill_desc:3,[elem_fire]"
//   ToLocalizeStr   the light form: "key", "key:a,b", or a key and arguments
//   JoinAll         several texts, one a line
//   EnumText        what the player calls a value of an enum

#include <concepts>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/TypeName.h"
#include "engine/core/fields/EnumNames.h"
#include "engine/core/text/Format.h"

namespace tallivar {

class Json;

// Shown in place of a text that doesn't exist.
inline constexpr std::string_view missingText = "^-^";

// A reference to a text. An id or a list that isn't there is not the same as an empty one, because binary tables keep the two apart.
struct I18n {
    // Nothing, a plain text, or a reference to another text.
    using Parameter = std::variant<std::monostate, std::string, I18n>;

    // Reads "id" or "id:a,b,[other:c]". Parameters are trimmed; square brackets hold a reference, commas included.
    static I18n Parse(std::string_view input);

    // Each "{0}", "{1}"... in turn is replaced by its parameter. Places without one stay.
    std::string ToLocalization() const;

    // The form that Parse reads; as a described field it is that text.
    std::string ToText() const;
    void ReadJson(const Json& json);
    Json WriteJson() const;

    bool operator==(const I18n& other) const;

    std::optional<std::string> id;
    std::optional<std::vector<Parameter>> parameters;
};

inline I18n ToI18n(std::string_view text) { return I18n::Parse(text); }

// "key", or "key:a,b" with arguments that are not trimmed.
std::string ToLocalizeStr(std::string_view loc);

// The key's text, filled as `Format` does it; unfilled if that fails.
std::string ToLocalizeStr(std::string_view key, std::span<const FormatArgument> arguments);

template <std::convertible_to<FormatArgument> First, class... Others>
std::string ToLocalizeStr(std::string_view key, const First& first, const Others&... others) {
    const std::initializer_list<FormatArgument> list = {FormatArgument(first), FormatArgument(others)...};
    return ToLocalizeStr(key, std::span(list.begin(), list.size()));
}

// Empty ids and blank texts leave no line.
std::string JoinAll(std::span<const std::string> ids);

// Empty if the table of enum texts has none for this value. The enum must be numbered from 0 without gaps.
std::string EnumText(std::string_view enumName, int value, std::string_view memberName);

template <class E>
std::string EnumText(E value) {
    return EnumText(NameOf<E>(), static_cast<int>(value), NameOfMember(value));
}

// What this folder asks of those that own the languages and the tables; they define these two.

// The text of an id in the player's language, valid until the language changes.
std::optional<std::string_view> FindLocalizedText(std::string_view id);
// The text ids of an enum's values, in the order of the values; empty for an enum that the table doesn't know.
std::span<const std::string> FindEnumTextIds(std::string_view enumName);

}  // namespace tallivar
