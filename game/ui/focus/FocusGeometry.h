// The four things that the focus must know about an element: where it is, whether it is covered, how far it lies in a direction, and
// whether it is drawn before the floor. Points are pixels from the lower left. An element with a role answers for itself.
#pragma once

#include <optional>

#include "game/ui/focus/FocusRoles.h"

namespace tallivar {

class Selectable;

inline bool IsNoDirection(Vec2 direction) { return Equal(direction, Vec2(0)); }

// Where it is.
class SelectPosHelper {
public:
    static RectData GetBaseRectData(const Rect& rect);
    // A slider is followed at its handle, but measured from its middle.
    static RectData GetRectData(const Selectable& element);
    // Where a line from the follow point leaves the box; for no direction, the middle of the lower edge.
    static Vec2 EdgePoint(const RectData& data, Vec2 direction);
};

// Whether it is covered.
class SelectRayCheck {
public:
    // The element that a click there would reach, or null.
    static Selectable* GetSelectRect(Vec2 point);
    static bool RayCheck(const Selectable& element, Vec2 point);
    // For what no ray is cast at: the backdrop of the window in charge covers it.
    static bool LiesBehindModalWindow(const Selectable& element);
};

// How far it lies in a direction.
class SelectDisCheck {
public:
    // None for what lies more than 60 degrees off the direction.
    static std::optional<float> AngleCheckDis(Vec2 itemPos, Vec2 selectPos, Vec2 direction);
    static std::optional<float> GetDis(const Selectable& element, Vec2 itemPos, Vec2 selectPos, Vec2 direction);
};

// Whether it is drawn before the floor.
class SelectDepthCheck {
public:
    // True: it is shut out. A floor also shuts out what isn't interactable; without one nothing is.
    static bool CheckDepth(const Selectable& element, std::optional<int> floor);
};

}  // namespace tallivar
