#pragma once

#include <optional>
#include <string>

#include "engine/core/fields/FieldType.h"

namespace tallivar {

// Returns a field's value as the text of a cell, with enums by name. Returns nothing for values that are only made from other cells, such
// as filters.
std::optional<std::string> CellText(ValueView value);

}  // namespace tallivar
