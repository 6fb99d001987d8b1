// Description lines for cards and slots, with numbers from active rules. Texts contain placeholders in braces, `[rule##]name[:default]`:
//
//     Deals {101##damage:5} damage      the variable "damage" of rule 101, or 5 if the rule isn't active
//     {killCount} kills                 a global variable, otherwise that of the first rule that has one with this name, otherwise 0
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

class IAffixVariableProvider;
enum class LanguageId;

// Returns the text for an id in the player's language. If there is no localizer, the id itself is used as text.
using Localizer = std::function<std::string(std::string_view)>;
using EffectPlayer = std::function<void(const std::string&)>;

// A line of a description, as it is defined in a file.
struct StringFormatData {
    std::string VariableKey;                 // variable whose value is the index of the displayed text, such as `101##damage`
    std::vector<std::string> FormatStrings;  // ids of the texts; the variable of `VariableKey` selects the displayed one
    bool PlayEffect = false;                 // whether the UI slot or button with this line plays `EffectName` when the text changes
    std::string EffectName;

    static void Describe(Fields<StringFormatData>& f);
};

// A placeholder for the value of a variable, such as `101##damage:5`: the variable "damage" of rule 101, or 5 if the rule isn't active.
struct TokenDesc {
    int affixId = -1;  // id of the rule with the variable; negative for a global variable
    std::string varName;
    int defaultVal = 0;

    // Parses a placeholder without its braces. `fallback` is the value for a missing variable if the placeholder has no default of its own.
    static TokenDesc Parse(std::string_view token, int fallback = 0);
    int Resolve(const IAffixVariableProvider* provider) const;
};

// A text that is split at its placeholders, the `tokens`. There is one more segment than there are tokens.
struct ParsedTemplate {
    std::vector<std::string> segments;
    std::vector<TokenDesc> tokens;

    static ParsedTemplate Parse(std::string_view text);
};

// A line of a description whose texts are translated and split at their placeholders.
class CompiledStringFormat {
public:
    static CompiledStringFormat Compile(const StringFormatData& data, const Localizer& localize);
    // Returns the line with its current values. If it has changed since the last call, ignoring case, `playEffect` is called with the
    // line's `EffectName`.
    std::string Evaluate(const IAffixVariableProvider* provider, const EffectPlayer& playEffect);

private:
    std::vector<ParsedTemplate> parsedPerKey_;
    std::optional<TokenDesc> primary_;
    std::string effectName_;  // effect that the slot or button with this line plays when the line's text changes; empty for none
    std::optional<std::string> lastText_;
};

// All lines in the description of an enhancement, a special attack or a prop. They are translated on first use, and again after a change of
// language.
class CompiledDescription {
public:
    std::vector<std::string> Evaluate(std::span<const StringFormatData> lines, const IAffixVariableProvider& provider,
                                      const Localizer& localize, const EffectPlayer& playEffect);

private:
    std::vector<CompiledStringFormat> formats_;
    LanguageId language_{};
};

// Formats lines with the same placeholders as CompiledStringFormat, but reads the texts again each time. It also differs in details: it
// calls `playEffect` only if `VariableKey` selects another text, not if a number changes. It ignores "{}", and treats a colon at the end of
// a placeholder as part of the name.
class StringFormatFormatter {
public:
    static std::string Format(const StringFormatData& data, const IAffixVariableProvider* provider, const Localizer& localize,
                              std::optional<std::string>& lastKey, const EffectPlayer& playEffect);
    static int ResolveVariableInt(std::string_view token, const IAffixVariableProvider* provider, int fallback);
    // Returns the text at the index. An index outside the list selects the first or last text. Returns an empty text if there are none.
    static std::string SelectKeyFromList(std::span<const std::string> keys, int index);
};

}  // namespace tallivar
