/*
 * Turns description lines into texts by replacing their placeholders with numbers, in two ways.
 * CompiledDescription keeps lines that are already translated and split, so that each evaluation
 * only resolves the tokens and joins the pieces. StringFormatFormatter translates and splits at
 * each call, and leaves the last key with its caller. Both find placeholders with ReadTokens and
 * read them with TokenDesc, so a change of syntax there affects both.
 */
#include "game/battle/buffs/enhancements/descriptions/CompiledStringFormat.h"

#include "engine/core/fields/Fields.h"
#include "game/battle/rules/AffixVariable.h"
#include "game/common/Numbers.h"
#include "game/common/text/Text.h"
#include "game/config/table/cells/CellMarks.h"
#include "game/ui/components/words/LocalizationManager.h"

namespace tallivar {
namespace {

// Passes each token and the text before it to the function, and returns the text after the last token. Tokens can't be escaped or nested.
std::string_view ReadTokens(std::string_view text, FunctionRef<void(std::string_view before, std::string_view token)> visit) {
    for (;;) {
        // Without a '{', `open` is npos and the search for '}' fails too, so one check ends the
        // loop in both cases. For "a{b}c", the function gets "a" and "b", and "c" remains. An
        // unclosed '{' stays in the text.
        const size_t open = text.find('{'), close = text.find('}', open);
        if (close == std::string_view::npos) return text;
        visit(text.substr(0, open), text.substr(open + 1, close - open - 1));
        text.remove_prefix(close + 1);
    }
}

}  // namespace

void StringFormatData::Describe(Fields<StringFormatData>& f) {
    f("VariableKey", &StringFormatData::VariableKey);
    f("FormatStrings", &StringFormatData::FormatStrings).Mark(cell::TextId);
    f("PlayEffect", &StringFormatData::PlayEffect);
    f("EffectName", &StringFormatData::EffectName);
}

TokenDesc TokenDesc::Parse(std::string_view token, int fallback) {
    TokenDesc parsed{.defaultVal = fallback};
    // The default is cut off first, at the last colon, so the name may contain other colons.
    // "101##damage:5" gives the default 5 and leaves "101##damage", from which the rule 101 and
    // the name "damage" are read.
    if (const size_t colon = token.rfind(':'); colon != std::string_view::npos) {
        parsed.defaultVal = TryToInt32(token.substr(colon + 1)).value_or(fallback);
        token = token.substr(0, colon);
    }
    const size_t hashes = token.find("##");
    // If the part before "##" isn't a number, the whole token remains the name and the id stays
    // negative, which means a global variable.
    if (const std::optional<int> id = hashes == std::string_view::npos ? std::nullopt : TryToInt32(token.substr(0, hashes))) {
        parsed.affixId = *id;
        token.remove_prefix(hashes + 2);
    }
    parsed.varName = token;
    return parsed;
}

int TokenDesc::Resolve(const IAffixVariableProvider* provider) const {
    if (!provider) return defaultVal;
    int value = 0;
    const bool found =
        affixId < 0 ? provider->TryGetGlobalVariable(varName, value) : provider->TryGetAffixVariable(affixId, varName, value);
    return found ? value : defaultVal;
}

ParsedTemplate ParsedTemplate::Parse(std::string_view text) {
    ParsedTemplate parsed;
    const std::string_view rest = ReadTokens(text, [&](std::string_view before, std::string_view token) {
        // Each token adds the text before it, even if that is empty, and the rest is added after
        // the loop. Evaluate needs this: it reads the first segment without a check, and segment i
        // + 1 after token i.
        parsed.segments.emplace_back(before);
        parsed.tokens.push_back(TokenDesc::Parse(token));
    });
    parsed.segments.emplace_back(rest);
    return parsed;
}

CompiledStringFormat CompiledStringFormat::Compile(const StringFormatData& data, const Localizer& localize) {
    CompiledStringFormat format;
    for (const std::string& key : data.FormatStrings) format.parsedPerKey_.push_back(ParsedTemplate::Parse(localize ? localize(key) : key));
    // Without a variable, `primary_` stays empty and Evaluate uses the first text.
    if (!data.VariableKey.empty()) format.primary_ = TokenDesc::Parse(data.VariableKey);
    if (data.PlayEffect) format.effectName_ = data.EffectName;
    return format;
}

std::string CompiledStringFormat::Evaluate(const IAffixVariableProvider* provider, const EffectPlayer& playEffect) {
    if (parsedPerKey_.empty()) return {};
    // The index is kept within the list: with three texts, a value of 7 selects the last one.
    const ParsedTemplate& chosen = parsedPerKey_[ClampIndex(primary_ ? primary_->Resolve(provider) : 0, std::ssize(parsedPerKey_))];
    std::string text = chosen.segments.front();
    for (size_t i = 0; i < chosen.tokens.size(); ++i)
        text.append(std::to_string(chosen.tokens[i].Resolve(provider))).append(chosen.segments[i + 1]);

    // The first evaluation has nothing to compare with, so it never plays the effect.
    const bool hasChanged = lastText_ && !EqualsIgnoringCase(*lastText_, text);
    lastText_ = text;
    if (hasChanged && !effectName_.empty() && playEffect) playEffect(effectName_);
    return text;
}

std::vector<std::string> CompiledDescription::Evaluate(std::span<const StringFormatData> lines, const IAffixVariableProvider& provider,
                                                       const Localizer& localize, const EffectPlayer& playEffect) {
    const LanguageId language = LocalizationManager::Instance()->CurrentLanguage();
    // The exchange comes first so that the language is stored in any case. The lines themselves
    // aren't compared, only their number, so one object should serve one description. Compiling
    // again also forgets the last texts, so a change of language doesn't play effects.
    if (std::exchange(language_, language) != language || formats_.size() != lines.size()) {
        formats_.clear();
        for (const StringFormatData& line : lines) formats_.push_back(CompiledStringFormat::Compile(line, localize));
    }
    std::vector<std::string> texts;
    for (CompiledStringFormat& format : formats_) texts.push_back(format.Evaluate(&provider, playEffect));
    return texts;
}

std::string StringFormatFormatter::Format(const StringFormatData& data, const IAffixVariableProvider* provider, const Localizer& localize,
                                          std::optional<std::string>& lastKey, const EffectPlayer& playEffect) {
    const std::string key = SelectKeyFromList(data.FormatStrings, ResolveVariableInt(data.VariableKey, provider, 0));
    // The exchange comes first so that the key is stored even if there is no effect to play. An
    // empty `lastKey` differs from any key, so unlike CompiledStringFormat, the first call can
    // already play the effect.
    if (std::exchange(lastKey, key) != key && data.PlayEffect && !data.EffectName.empty() && playEffect) playEffect(data.EffectName);

    const std::string pattern = localize ? localize(key) : key;
    std::string text;
    const std::string_view rest = ReadTokens(pattern, [&](std::string_view before, std::string_view token) {
        text += before;
        if (!token.empty()) text += std::to_string(ResolveVariableInt(token, provider, 0));
    });
    return text.append(rest);
}

// Adds a second colon, so that a final one becomes part of the name.
int StringFormatFormatter::ResolveVariableInt(std::string_view token, const IAffixVariableProvider* provider, int fallback) {
    // For example, "kills:" becomes "kills::", and Parse cuts at the last colon, which leaves the
    // name "kills:".
    return TokenDesc::Parse(std::string(token).append(token.ends_with(':') ? ":" : ""), fallback).Resolve(provider);
}

std::string StringFormatFormatter::SelectKeyFromList(std::span<const std::string> keys, int index) {
    return keys.empty() ? std::string() : keys[ClampIndex(index, static_cast<int>(keys.size()))];
}

}  // namespace tallivar
