#pragma once

#include "engine/core/FunctionRef.h"
#include "engine/render/Area.h"

namespace tallivar {

class Rect;

// An element as the player sees it: its rectangle, and what it draws across the edge of that, like a raised face, a badge or a plate with
// an amount. `boxOf` decides in which space.
Area DrawnBox(const Rect& element, FunctionRef<Area(const Rect&)> boxOf);

}  // namespace tallivar
