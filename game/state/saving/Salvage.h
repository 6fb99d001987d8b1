#pragma once

#include "engine/core/fields/FieldType.h"
#include "engine/core/fields/Json.h"

namespace tallivar {

// Repairs a saved value that can't be read as a whole. It removes list and map items that don't fit their type, at any depth, and empties
// lists and maps that don't fit, so that an invalid entry affects only itself. Returns whether the rest can be read.
bool DropMisfits(const FieldType& type, Json& json);

}  // namespace tallivar
