#pragma once

#include <span>

#include "game/battle/rules/AffixesEffectPrototype.h"
#include "game/battle/rules/language/NodeReader.h"

namespace tallivar::rules {

// Reads what a file of content/rules holds; its README describes the form. Throws JsonError at the first fault, with its place.
AffixesEffectPrototype ReadRuleFile(const Json& json, std::span<const AffixVariable> globals, Words words);

}  // namespace tallivar::rules
