#pragma once

#include "engine/core/FunctionRef.h"
#include "engine/render/Area.h"

namespace tallivar {

class Rect;

// The visible bounds of an element: its rectangle joined with the pictures that extend a little beyond it, such as a raised face, a badge
// or a price tag. `boxOf` returns a rectangle's bounds in the space that the caller needs.
Area DrawnBox(const Rect& element, FunctionRef<Area(const Rect&)> boxOf);

}  // namespace tallivar
