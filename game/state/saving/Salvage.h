#pragma once

#include "engine/core/fields/FieldType.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// For a saved value that can't be read as a whole: takes out the items of lists and maps, however deep, that don't fit their type, and
// empties whole ones that don't. So one bad entry costs only itself. Answers whether the rest can be read.
bool DropMisfits(const FieldType& type, Json& json);

}  // namespace tallivar
