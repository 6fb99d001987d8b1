#pragma once

// Localised texts. Code and tables contain only the ids of texts. These functions return them in the player's language:
//   I18n            an id with parameters, which may be ids too: "skill_desc:3,[elem_fire]"
//   ToLocalizeStr   the simple form: "key", "key:a,b", or a key and arguments
//   JoinAll         several texts, one on each line
//   EnumText        the name of an enum's value for players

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

// Shown instead of a text that doesn't exist.
inline constexpr std::string_view missingText = "^-^";

// A reference to a text by its id, with parameters. A missing id or list of parameters differs from an empty one, because binary tables
// distinguish them.
struct I18n {
    // A parameter of the text: nothing, a plain text, or a reference to another text.
    using Parameter = std::variant<std::monostate, std::string, I18n>;

    // Reads "id" or "id:a,b,[other:c]". Parameters are trimmed. Square brackets contain a reference, which may include commas.
    static I18n Parse(std::string_view input);

    // Replaces "{0}", "{1}" and so on with the parameters. Placeholders without a parameter remain.
    std::string ToLocalization() const;

    // Returns the id and the parameters as one text, which `Parse` can read. Fields that contain a reference are stored in this form.
    std::string ToText() const;
    void ReadJson(const Json& json);
    Json WriteJson() const;

    bool operator==(const I18n& other) const;

    std::optional<std::string> id;
    std::optional<std::vector<Parameter>> parameters;
};

inline I18n ToI18n(std::string_view text) { return I18n::Parse(text); }

// Returns the text for "key" or "key:a,b", where a and b are arguments for its placeholders. Spaces around a and b are kept.
std::string ToLocalizeStr(std::string_view loc);

// Returns the key's text, formatted by `Format`, or unformatted if that fails.
std::string ToLocalizeStr(std::string_view key, std::span<const FormatArgument> arguments);

template <std::convertible_to<FormatArgument> First, class... Others>
std::string ToLocalizeStr(std::string_view key, const First& first, const Others&... others) {
    const std::initializer_list<FormatArgument> list = {FormatArgument(first), FormatArgument(others)...};
    return ToLocalizeStr(key, std::span(list.begin(), list.size()));
}

// Joins the texts with these ids, one on each line. Empty ids and blank texts are left out.
std::string JoinAll(std::span<const std::string> ids);

// Returns the text for an enum's value, or an empty one if the table `EnumToLocalization` has none. The enum must be numbered from 0
// without gaps. `memberName` is only used in the log, if the table lacks the value.
std::string EnumText(std::string_view enumName, int value, std::string_view memberName);

template <class E>
std::string EnumText(E value) {
    return EnumText(NameOf<E>(), static_cast<int>(value), NameOfMember(value));
}

// ---- Defined by the folders that own the languages and the tables

// Returns the text with this id in the player's language, or nothing if there is none. It is valid until the language changes.
std::optional<std::string_view> FindLocalizedText(std::string_view id);
// Returns the text ids of an enum's values, in the order of the values. Empty if the table `EnumToLocalization` doesn't contain the enum.
std::span<const std::string> FindEnumTextIds(std::string_view enumName);

}  // namespace tallivar
