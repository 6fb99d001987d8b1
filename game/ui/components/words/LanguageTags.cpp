#include "game/ui/components/words/LanguageTags.h"

#include <algorithm>
#include <utility>

#include "game/common/Text.h"

namespace tallivar {
namespace {

using enum LanguageId;

constexpr std::pair<std::string_view, LanguageId> codes[] = {
    {"af", Afrikaans},     {"ar", Arabic},        {"eu", Basque},        {"be", Belarusian}, {"bg", Bulgarian}, {"ca", Catalan},
    {"zh", Chinese},       {"cs", Czech},         {"da", Danish},        {"nl", Dutch},      {"en", English},   {"et", Estonian},
    {"fo", Faroese},       {"fi", Finnish},       {"fr", French},        {"de", German},     {"el", Greek},     {"he", Hebrew},
    {"hu", Hungarian},     {"is", Icelandic},     {"id", Indonesian},    {"it", Italian},    {"ja", Japanese},  {"ko", Korean},
    {"lv", Latvian},       {"lt", Lithuanian},    {"no", Norwegian},     {"nb", Norwegian},  {"nn", Norwegian}, {"pl", Polish},
    {"pt", Portuguese},    {"ro", Romanian},      {"ru", Russian},       {"sk", Slovak},     {"sl", Slovenian}, {"es", Spanish},
    {"sr", SerboCroatian}, {"hr", SerboCroatian}, {"bs", SerboCroatian}, {"sv", Swedish},    {"th", Thai},      {"tr", Turkish},
    {"uk", Ukrainian},     {"vi", Vietnamese},    {"hi", Unknown}};

// The script, if it is named, comes before the region, and decides.
bool WritesTraditionally(std::string_view scriptOrRegion) {
    return scriptOrRegion == "Hant" || scriptOrRegion == "TW" || scriptOrRegion == "HK" || scriptOrRegion == "MO";
}

}  // namespace

LanguageId LanguageOfTag(std::string_view tag) {
    const std::vector<std::string_view> parts = SplitText(tag, '-');
    const auto found = std::ranges::find_if(codes, [&](const auto& code) { return code.first == parts.front(); });
    if (found == std::end(codes)) return None;
    return found->second == Chinese && parts.size() > 1 && WritesTraditionally(parts[1]) ? ChineseTraditional : found->second;
}

}  // namespace tallivar
