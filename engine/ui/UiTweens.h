// Ready-made tweens for the interface. To rotate, scale, punch or shake an object see engine/tween/ObjectTweens.h.
#pragma once

#include "engine/tween/Tween.h"

namespace tallivar {

class Graphic;
class Group;
class Rect;
class ScrollView;

// Tween a rectangle's anchored position, or its size.
Tween Move(Rect& rect, Vec2 anchoredPosition, float seconds);
Tween Resize(Rect& rect, Vec2 size, float seconds);

Tween Fade(Group& group, float alpha, float seconds);
Tween Fade(Graphic& graphic, float alpha, float seconds);
Tween Recolour(Graphic& graphic, Colour colour, float seconds);

// Scrolls to a position. With x, 0 is the left end and 1 the right one; with y, 1 is the top and 0 the bottom.
Tween ScrollTo(ScrollView& view, Vec2 position, float seconds);

}  // namespace tallivar
