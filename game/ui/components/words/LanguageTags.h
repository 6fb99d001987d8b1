#pragma once

#include <string_view>

#include "game/config/enums/LanguageId.h"

namespace tallivar {

// The language for a system's language tag, such as "en", "de-AT" or "zh-Hant-TW". None if there is no LanguageId for it.
LanguageId LanguageOfTag(std::string_view tag);

}  // namespace tallivar
