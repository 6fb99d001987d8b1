// Values as rule files write them. All of these throw JsonError.
#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {
class Json;
}

namespace tallivar::rules {

VariableValue ReadLiteral(const Json& json, VariableType type);

// A record of names and defaults. A type shows in the default, or is named: { "shots": 0, "spot": { "Position": [0, 0, 0] } }.
std::vector<AffixVariable> ReadVariables(const Json& record);

}  // namespace tallivar::rules
