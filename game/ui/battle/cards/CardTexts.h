#pragma once

#include <string_view>

#include "game/common/text/I18n.h"
#include "game/ui/components/words/RichTagManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

class BaseEnhanceTemplate;

inline bool IsBlankOrMissing(std::string_view text) { return text.empty() || text == missingText; }

// Writes a text that may hold the game's own tags, such as <num>.
inline void SetRichText(const Ref<Label>& label, std::string_view text) { SetText(label, RichTagManager::Instance()->CovertText(text)); }

// Its flavour line, filled with its own extra values.
std::string DescribeEnhancement(const BaseEnhanceTemplate& enhancement);

}  // namespace tallivar
