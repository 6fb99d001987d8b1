#pragma once

#include <string_view>

#include "game/common/text/I18n.h"
#include "game/ui/components/words/RichTagManager.h"
#include "game/ui/components/words/SetText.h"

namespace tallivar {

class BaseEnhanceTemplate;

inline bool IsBlankOrMissing(std::string_view text) { return text.empty() || text == missingText; }

// Sets a text that may contain the game's own tags, such as <num>.
inline void SetRichText(const Ref<Label>& label, std::string_view text) { SetText(label, RichTagManager::Instance()->CovertText(text)); }

// The enhancement's flavour text, with its own values inserted.
std::string DescribeEnhancement(const BaseEnhanceTemplate& enhancement);

}  // namespace tallivar
