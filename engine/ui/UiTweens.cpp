#include "engine/ui/UiTweens.h"

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/drawing/Graphic.h"
#include "engine/ui/drawing/Group.h"

namespace tallivar {

Tween Move(Rect& rect, Vec2 anchoredPosition, float seconds) {
    return TweenTo(rect, &Rect::AnchoredPosition, &Rect::SetAnchoredPosition, anchoredPosition, seconds);
}

Tween Resize(Rect& rect, Vec2 size, float seconds) {
    const auto setSize = [](Rect& target, Vec2 now) { target.SetSize(now); };
    return TweenTo(rect, &Rect::Size, setSize, size, seconds);
}

Tween Fade(Group& group, float alpha, float seconds) { return TweenTo(group, &Group::Alpha, &Group::SetAlpha, alpha, seconds); }

Tween Fade(Graphic& graphic, float alpha, float seconds) { return TweenTo(graphic, &Graphic::Alpha, &Graphic::SetAlpha, alpha, seconds); }

Tween Recolour(Graphic& graphic, Colour colour, float seconds) {
    return TweenTo(graphic, &Graphic::GetColour, &Graphic::SetColour, colour, seconds);
}

Tween ScrollTo(ScrollView& view, Vec2 position, float seconds) {
    const auto setPosition = [](ScrollView& target, Vec2 now) { target.SetPosition(now); };
    const auto getPosition = [](ScrollView& target) { return target.Position(); };
    return TweenTo(view, getPosition, setPosition, position, seconds);
}

}  // namespace tallivar
