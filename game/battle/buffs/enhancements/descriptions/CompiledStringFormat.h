// Lines of a card or a slot whose numbers come from live rules. A text holds tokens in braces, `[rule##]name[:default]`:
//
//     Deals {101##damage:5} damage      the variable "damage" of rule 101, or 5 while there is none
//     {killCount} kills                 a global variable, else the first rule that has one of that name, else 0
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

// Turns a text's id into the player's language; without one the id is the text.
using Localizer = std::function<std::string(std::string_view)>;
using EffectPlayer = std::function<void(const std::string&)>;

// One authored line.
struct StringFormatData {
    std::string VariableKey;                 // a token without its braces, whose value picks one of the texts
    std::vector<std::string> FormatStrings;  // ids of texts
    bool PlayEffect = false;                 // when the line changes
    std::string EffectName;

    static void Describe(Fields<StringFormatData>& f);
};

// What stands between a pair of braces.
struct TokenDesc {
    int affixId = -1;  // negative for a global variable
    std::string varName;
    int defaultVal = 0;

    // `fallback` is the default of a token that gives none.
    static TokenDesc Parse(std::string_view token, int fallback = 0);
    int Resolve(const IAffixVariableProvider* provider) const;
};

// A text cut at its tokens. There is one segment more than there are tokens.
struct ParsedTemplate {
    std::vector<std::string> segments;
    std::vector<TokenDesc> tokens;

    static ParsedTemplate Parse(std::string_view text);
};

// A line with its texts translated and parsed.
class CompiledStringFormat {
public:
    static CompiledStringFormat Compile(const StringFormatData& data, const Localizer& localize);
    // Plays the line's effect if it reads otherwise than the last time, letter case aside.
    std::string Evaluate(const IAffixVariableProvider* provider, const EffectPlayer& playEffect);

private:
    std::vector<ParsedTemplate> parsedPerKey_;
    std::optional<TokenDesc> primary_;
    std::string effectName_;  // empty if it plays none
    std::optional<std::string> lastText_;
};

// All lines of an enhancement, a special attack or a prop, compiled at first need and again for another language.
class CompiledDescription {
public:
    std::vector<std::string> Evaluate(std::span<const StringFormatData> lines, const IAffixVariableProvider& provider,
                                      const Localizer& localize, const EffectPlayer& playEffect);

private:
    std::vector<CompiledStringFormat> formats_;
    LanguageId language_{};
};

// The same language without compiling. It plays the effect when another text is picked, leaves out "{}", and takes a colon at the end of a
// token as part of the name.
class StringFormatFormatter {
public:
    static std::string Format(const StringFormatData& data, const IAffixVariableProvider* provider, const Localizer& localize,
                              std::optional<std::string>& lastKey, const EffectPlayer& playEffect);
    static int ResolveVariableInt(std::string_view token, const IAffixVariableProvider* provider, int fallback);
    // The nearest entry; empty for an empty list.
    static std::string SelectKeyFromList(std::span<const std::string> keys, int index);
};

}  // namespace tallivar
