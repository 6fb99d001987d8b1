// Ready-made tweens of the interface. Turning, scaling, punching and shaking are those of any object: engine/tween/ObjectTweens.h.
#pragma once

#include "engine/tween/Tween.h"

namespace tallivar {

class Graphic;
class Group;
class Rect;
class ScrollView;

// A rectangle's anchored position, and its size.
Tween Move(Rect& rect, Vec2 anchoredPosition, float seconds);
Tween Resize(Rect& rect, Vec2 size, float seconds);

Tween Fade(Group& group, float alpha, float seconds);
Tween Fade(Graphic& graphic, float alpha, float seconds);
Tween Recolour(Graphic& graphic, Colour colour, float seconds);

// x: 0 is left, 1 right; y: 1 is the top, 0 the bottom.
Tween ScrollTo(ScrollView& view, Vec2 position, float seconds);

}  // namespace tallivar
