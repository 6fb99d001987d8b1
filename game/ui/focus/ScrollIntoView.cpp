#include "game/ui/focus/ScrollIntoView.h"

#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/places/Layout.h"

namespace tallivar {

void ScrollIntoView(ScrollView& view, Rect& content, const Rect& target, Axis axis) {
    Layout::UpdateNow();
    const Rect& viewport = view.Viewport();
    const Area seen = viewport.Box(), wanted = target.BoxIn(viewport), all = content.BoxIn(viewport);

    // Measured in the direction of the list: to the right, or downwards.
    const auto start = [&](const Area& area) { return axis == Horizontal ? area.min.x : -area.max.y; };
    const auto end = [&](const Area& area) { return axis == Horizontal ? area.max.x : -area.min.y; };

    const float scrolled = start(seen) - start(all);
    const float further = start(wanted) < start(seen) ? start(wanted) - start(seen) : std::max(0.f, end(wanted) - end(seen));
    const float distance = Clamp(scrolled + further, 0.f, std::max(0.f, all.Size()[axis] - seen.Size()[axis])) - scrolled;

    view.StopMovement();
    content.SetAnchoredPosition(content.AnchoredPosition() + (axis == Horizontal ? Vec2(-distance, 0) : Vec2(0, distance)));
}

}  // namespace tallivar
