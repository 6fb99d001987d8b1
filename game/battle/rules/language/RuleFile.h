#pragma once

#include <span>

#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/battle/rules/language/NodeReader.h"

namespace tallivar::rules {

// Reads a file of content/rules. The README there describes the format. `words` are the abbreviations that all files can use, with the rule
// texts that replace them. Throws JsonError with the position of the first error.
AffixesEffectPrototype ReadRuleFile(const Json& json, std::span<const AffixVariable> globals, Words words);

}  // namespace tallivar::rules
