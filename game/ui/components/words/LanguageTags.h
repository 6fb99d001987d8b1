#pragma once

#include <string_view>

#include "game/config/enums/LanguageId.h"

namespace tallivar {

// The language that a system means by "en", "de-AT" or "zh-Hant-TW"; None for one that has no LanguageId.
LanguageId LanguageOfTag(std::string_view tag);

}  // namespace tallivar
