/*
 * Turns the ids in tables into texts for players. `Parse` makes each bracketed parameter an `I18n`
 * of its own, and `ToLocalization` walks the same tree, resolving a nested reference before its
 * text is inserted. The `ToLocalizeStr` functions do without that tree and pass flat arguments to
 * the formatter; `JoinAll` and `EnumText` build on them. On both paths, an id for which
 * `FindLocalizedText` has nothing gives `missingText`.
 */
#include "game/common/text/I18n.h"

#include "engine/core/fields/Json.h"
#include "game/common/Logger.h"
#include "game/common/text/Text.h"

namespace tallivar {
namespace {

// Commas inside brackets don't separate parameters. Nested brackets aren't supported: the first closing one ends the group.
std::vector<std::string_view> SplitParameters(std::string_view text) {
    std::vector<std::string_view> items;
    size_t start = 0;
    bool inBrackets = false;
    for (size_t at = 0; at < text.size(); ++at) {
        // The last bracket seen decides, without a count of depth: in "3,[a:1,2],5" the comma
        // between 1 and 2 stays inside its item, which gives three items.
        if (text[at] == '[' || text[at] == ']') inBrackets = text[at] == '[';
        if (text[at] != ',' || inBrackets) continue;
        items.push_back(Trimmed(text.substr(start, at - start)));
        start = at + 1;
    }
    // A final comma adds no empty item: "3," gives one, while "3,,4" gives three, the middle one
    // empty.
    if (start < text.size()) items.push_back(Trimmed(text.substr(start)));
    return items;
}

I18n::Parameter ParseParameter(std::string_view item) {
    if (item.starts_with('[') && item.ends_with(']')) return I18n::Parse(item.substr(1, item.size() - 2));
    return std::string(item);
}

// A parameter that holds nothing gives an empty text, so its placeholder disappears.
std::string TextOf(const I18n::Parameter& parameter) {
    if (const I18n* reference = std::get_if<I18n>(&parameter)) return reference->ToLocalization();
    const std::string* text = std::get_if<std::string>(&parameter);
    return text ? *text : std::string();
}

}  // namespace

I18n I18n::Parse(std::string_view input) {
    I18n reference;
    if (input.empty()) return reference;
    const size_t colon = input.find(':');
    reference.id = input.substr(0, colon);
    if (colon == std::string_view::npos) return reference;

    // "key:" gets an empty list and "key" gets none, so `ToText` can write the colon back for the
    // first and omit it for the second.
    reference.parameters.emplace();
    for (const std::string_view item : SplitParameters(input.substr(colon + 1))) reference.parameters->push_back(ParseParameter(item));
    return reference;
}

std::string I18n::ToLocalization() const {
    if (!id || id->empty()) return std::string(missingText);
    const std::optional<std::string_view> found = FindLocalizedText(*id);
    if (!found) {
        if (Logger* logger = Logger::Instance()) logger->LogWarning("ID为：" + *id + "的文本没有多语言");  // no language has this text
        return std::string(missingText);
    }

    std::string text(*found);
    for (size_t index = 0; parameters && index < parameters->size(); ++index)
        ReplaceAll(text, "{" + std::to_string(index) + "}", TextOf((*parameters)[index]));
    return text;
}

std::string I18n::ToText() const {
    std::string text = id.value_or("");
    if (!parameters) return text;
    text += ':';
    for (const Parameter& parameter : *parameters) {
        // Comparing addresses finds the first parameter, which gets no comma. A later parameter
        // that holds nothing still gets one, so those behind it keep their index.
        if (&parameter != parameters->data()) text += ',';
        if (const auto* reference = std::get_if<I18n>(&parameter)) text += '[' + reference->ToText() + ']';
        if (const auto* plain = std::get_if<std::string>(&parameter)) text += *plain;
    }
    return text;
}

void I18n::ReadJson(const Json& json) { *this = json.IsNull() ? I18n() : Parse(json.Text()); }

Json I18n::WriteJson() const { return id ? Json(ToText()) : Json(); }

bool I18n::operator==(const I18n& other) const = default;

std::string ToLocalizeStr(std::string_view loc) {
    if (loc.empty()) return std::string(missingText);
    const size_t colon = loc.find(':');
    std::vector<FormatArgument> arguments;
    // A colon with nothing behind it brings no arguments. Unlike in `I18n::Parse`, commas inside
    // brackets separate here too.
    if (colon != std::string_view::npos && colon + 1 < loc.size()) {
        for (const std::string_view argument : SplitText(loc.substr(colon + 1), ',')) arguments.emplace_back(argument);
    }
    return ToLocalizeStr(loc.substr(0, colon), std::span<const FormatArgument>(arguments));
}

std::string ToLocalizeStr(std::string_view key, std::span<const FormatArgument> arguments) {
    const std::optional<std::string_view> pattern = FindLocalizedText(key);
    // Without arguments the pattern skips the formatter and keeps its placeholders as written.
    if (!pattern || arguments.empty()) return std::string(pattern.value_or(missingText));
    std::string text;
    AppendFormat(text, *pattern, arguments);
    return text;
}

std::string JoinAll(std::span<const std::string> ids) {
    std::string joined;
    for (const std::string& id : ids) {
        // An empty id must be left out before the lookup, which would return `missingText`, and
        // that isn't blank.
        if (id.empty()) continue;
        const std::string line = ToLocalizeStr(id);
        if (Trimmed(line).empty()) continue;
        if (!joined.empty()) joined += '\n';
        joined += line;
    }
    return joined;
}

std::string EnumText(std::string_view enumName, int value, std::string_view memberName) {
    const std::span<const std::string> ids = FindEnumTextIds(enumName);
    if (ids.empty() || value < 0) return {};
    // The value is the index: with three ids, 2 takes the last one and 3 goes on to the log.
    if (value < std::ssize(ids)) return ToLocalizeStr(ids[value]);
    if (Logger* logger = Logger::Instance())
        // The member has no text in the table of names.
        logger->LogError(Format("{0}的在enumToLocalization表中对应位置的多语言为空，{0}的值为:{1},索引为{2}", enumName, memberName, value));
    return {};
}

}  // namespace tallivar
