// Description lines for cards and slots, with numbers from active rules. Texts contain tokens in braces, `[rule##]name[:default]`:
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
    std::string VariableKey;                 // a token without braces, whose value selects one of the texts
    std::vector<std::string> FormatStrings;  // ids of the texts from which one is selected
    bool PlayEffect = false;                 // whether an effect plays when the line changes
    std::string EffectName;

    static void Describe(Fields<StringFormatData>& f);
};

// A token between braces, such as `101##damage:5`.
struct TokenDesc {
    int affixId = -1;  // id of the rule with the variable; negative for a global variable
    std::string varName;
    int defaultVal = 0;

    // Reads a token. `fallback` is the value for a missing variable if the token has no default of its own.
    static TokenDesc Parse(std::string_view token, int fallback = 0);
    int Resolve(const IAffixVariableProvider* provider) const;
};

// A text that is split at its tokens. There is one more segment than there are tokens.
struct ParsedTemplate {
    std::vector<std::string> segments;
    std::vector<TokenDesc> tokens;

    static ParsedTemplate Parse(std::string_view text);
};

// A line of a description whose texts are translated and split at their tokens.
class CompiledStringFormat {
public:
    static CompiledStringFormat Compile(const StringFormatData& data, const Localizer& localize);
    // Returns the line with its current values. If it has changed since the last call, ignoring case, the line's effect is played.
    std::string Evaluate(const IAffixVariableProvider* provider, const EffectPlayer& playEffect);

private:
    std::vector<ParsedTemplate> parsedPerKey_;
    std::optional<TokenDesc> primary_;
    std::string effectName_;  // effect that plays when the line changes; empty if there is none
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

// Formats lines with the same tokens as CompiledStringFormat, but reads the texts again each time. It also differs in details: it plays the
// effect when another text is selected, ignores "{}", and treats a colon at the end of a token as part of the name.
class StringFormatFormatter {
public:
    static std::string Format(const StringFormatData& data, const IAffixVariableProvider* provider, const Localizer& localize,
                              std::optional<std::string>& lastKey, const EffectPlayer& playEffect);
    static int ResolveVariableInt(std::string_view token, const IAffixVariableProvider* provider, int fallback);
    // Returns the text at the index. An index outside the list selects the first or last text. Returns an empty text if there are none.
    static std::string SelectKeyFromList(std::span<const std::string> keys, int index);
};

}  // namespace tallivar
