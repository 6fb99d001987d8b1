#pragma once

#include "engine/ui/places/LayoutSizes.h"

namespace tallivar {

class Rect;
class ScrollView;

// Scrolls along one axis just far enough to show the whole target, but never beyond the ends of the content.
void ScrollIntoView(ScrollView& view, Rect& content, const Rect& target, Axis axis);

}  // namespace tallivar
