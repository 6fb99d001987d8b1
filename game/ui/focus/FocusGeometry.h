// What the focus needs to know about an element: its position, whether it is covered, its distance in a direction, and whether it is drawn
// too far back to have the focus. Points are in pixels from the lower left corner of the screen. An element that implements the matching
// role (see FocusRoles.h) provides its own values.
#pragma once

#include <optional>

#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class Selectable;

inline bool IsNoDirection(Vec2 direction) { return Equal(direction, Vec2(0)); }

// Calculates the position of an element on the screen.
class SelectPosHelper {
public:
    static RectData GetBaseRectData(const Rect& rect);
    // Returns the element's position. For a slider, `followPos` is at the handle and `centerPos` in the middle of the whole control.
    static RectData GetRectData(const Selectable& element);
    // Returns the point where a line in this direction leaves the element's rectangle. The line starts at `data.followPos`, the middle of
    // the element or of a slider's handle. Without a direction, the result is the middle of the lower edge.
    static Vec2 EdgePoint(const RectData& data, Vec2 direction);
};

// Checks whether an element can be seen: whether it is neither invisible nor covered by others.
class SelectRayCheck {
public:
    static bool RayCheck(const Selectable& element, Vec2 point);
    // For elements without a hit test: whether the top window is modal and drawn above the element.
    static bool LiesBehindModalWindow(const Selectable& element);
};

// Calculates how far an element is from the focus in a direction.
class SelectDisCheck {
public:
    // Returns the distance from the selected position to an item in a direction. Empty if the item is more than 60 degrees off the
    // direction.
    static std::optional<float> AngleCheckDis(Vec2 itemPos, Vec2 selectPos, Vec2 direction);
    static std::optional<float> GetDis(const Selectable& element, Vec2 itemPos, Vec2 selectPos, Vec2 direction);
};

// Checks whether an element is drawn too far back to have the focus, such as behind an open dialog.
class SelectDepthCheck {
public:
    // True if the element is drawn before everything that can have the focus, or isn't interactable. `floor` is the first position in the
    // drawing order that can have the focus. Without a floor, the result is always false.
    static bool CheckDepth(const Selectable& element, std::optional<int> floor);
};

}  // namespace tallivar
