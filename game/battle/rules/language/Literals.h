// Reads literal values from rule files. All functions throw JsonError.
#pragma once

#include <vector>

#include "game/battle/rules/AffixVariable.h"

namespace tallivar {
class Json;
}

namespace tallivar::rules {

VariableValue ReadLiteral(const Json& json, VariableType type);

// Reads variables from a JSON object with their names and default values. The type follows from the default or is given by name:
// { "shots": 0, "spot": { "Position": [0, 0, 0] } }
std::vector<AffixVariable> ReadVariables(const Json& record);

}  // namespace tallivar::rules
