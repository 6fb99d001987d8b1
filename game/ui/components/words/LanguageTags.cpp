/*
 * Translates a system's language tag into a LanguageId. The tag is split at its hyphens, and the
 * first part is looked up in a table. For Chinese, the second part then decides between the two
 * ways of writing; for other languages it is ignored.
 */
#include "game/ui/components/words/LanguageTags.h"

#include <algorithm>
#include <utility>

#include "game/common/text/Text.h"

namespace tallivar {
namespace {

// Several codes may share a language, as "no", "nb" and "nn" do. Codes are compared exactly, so
// they must be in lower case here and in the tag. "hi" is listed with Unknown, which differs from
// the None returned for a code that isn't listed.
constexpr std::pair<std::string_view, LanguageId> codes[] = {
    {"af", LanguageId::Afrikaans},     {"ar", LanguageId::Arabic},        {"eu", LanguageId::Basque},        {"be", LanguageId::Belarusian},
    {"bg", LanguageId::Bulgarian},     {"ca", LanguageId::Catalan},       {"zh", LanguageId::Chinese},       {"cs", LanguageId::Czech},
    {"da", LanguageId::Danish},        {"nl", LanguageId::Dutch},         {"en", LanguageId::English},       {"et", LanguageId::Estonian},
    {"fo", LanguageId::Faroese},       {"fi", LanguageId::Finnish},       {"fr", LanguageId::French},        {"de", LanguageId::German},
    {"el", LanguageId::Greek},         {"he", LanguageId::Hebrew},        {"hu", LanguageId::Hungarian},     {"is", LanguageId::Icelandic},
    {"id", LanguageId::Indonesian},    {"it", LanguageId::Italian},       {"ja", LanguageId::Japanese},      {"ko", LanguageId::Korean},
    {"lv", LanguageId::Latvian},       {"lt", LanguageId::Lithuanian},    {"no", LanguageId::Norwegian},     {"nb", LanguageId::Norwegian},
    {"nn", LanguageId::Norwegian},     {"pl", LanguageId::Polish},        {"pt", LanguageId::Portuguese},    {"ro", LanguageId::Romanian},
    {"ru", LanguageId::Russian},       {"sk", LanguageId::Slovak},        {"sl", LanguageId::Slovenian},     {"es", LanguageId::Spanish},
    {"sr", LanguageId::SerboCroatian}, {"hr", LanguageId::SerboCroatian}, {"bs", LanguageId::SerboCroatian}, {"sv", LanguageId::Swedish},
    {"th", LanguageId::Thai},          {"tr", LanguageId::Turkish},       {"uk", LanguageId::Ukrainian},     {"vi", LanguageId::Vietnamese},
    {"hi", LanguageId::Unknown}};

// The script comes before the region. If it is given, it decides.
bool WritesTraditionally(std::string_view scriptOrRegion) {
    // For "zh-Hans-TW" this gets "Hans" and returns false, although the region alone would give
    // true.
    return scriptOrRegion == "Hant" || scriptOrRegion == "TW" || scriptOrRegion == "HK" || scriptOrRegion == "MO";
}

}  // namespace

LanguageId LanguageOfTag(std::string_view tag) {
    const std::vector<std::string_view> parts = SplitText(tag, '-');
    const auto found = std::ranges::find_if(codes, [&](const auto& code) { return code.first == parts.front(); });
    if (found == std::end(codes)) return LanguageId::None;
    // "zh-Hant-TW" and "zh-TW" give ChineseTraditional, while "zh" and "zh-CN" give Chinese.
    // "de-AT" gives German, since its region isn't examined.
    return found->second == LanguageId::Chinese && parts.size() > 1 && WritesTraditionally(parts[1]) ? LanguageId::ChineseTraditional
                                                                                                     : found->second;
}

}  // namespace tallivar
