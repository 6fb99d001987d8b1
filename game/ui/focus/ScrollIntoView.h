#pragma once

#include "engine/ui/places/LayoutSizes.h"

namespace tallivar {

class Rect;
class ScrollView;

// Moves a view's content along one axis, just far enough to show all of a target that lies in it, and never past its ends.
void ScrollIntoView(ScrollView& view, Rect& content, const Rect& target, Axis axis);

}  // namespace tallivar
