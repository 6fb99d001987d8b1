#pragma once

#include <optional>
#include <string>

#include "engine/core/fields/FieldType.h"

namespace tallivar {

// A field's value as its cell would hold it, an enum by name. None for what is only ever made from other cells, like a filter.
std::optional<std::string> CellText(ValueView value);

}  // namespace tallivar
