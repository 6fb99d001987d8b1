#pragma once

#include <span>

#include "engine/core/Math.h"

namespace tallivar {

class SceneObject;
class Selectable;

// The focus: the one element that keys and pad are on. It never settles anywhere unasked. Screens place it; otherwise the first direction
// or confirm is spent on finding an element. It is not the toolkit's selection, which belongs to the pointers.
class SelectFormsManager {
public:
    using Elements = std::span<Selectable* const>;

    // Where it is, and where it came from. A button with the focus lights up as under the mouse
    static Selectable* CurrentSelect();
    static void SetCurrentSelect(Selectable* element);
    static Selectable* LastSelect();
    static void ClearCurrent();
    // Whether it lies in that screen; and clears it only if it does, so that another screen's focus is left alone.
    static bool IsWithin(const SceneObject& screen);
    static void ClearWithin(const SceneObject& screen);
    // The same for a focus that arrives by a move, which the element may want to know.
    static void CurrentSelectMoveChange(Selectable& element, Vec2 move);
    // Whether frame and hand may show it.
    static bool CheckSelectShow();

    // Set while the element keeps the directions for itself, as a slider does that is being adjusted. Any change of focus ends that.
    static bool IsArrowLock();
    static void SetArrowLock(bool locked);

    // Whether the element can still be used. If it is gone, hidden, covered or shut out, the focus leaves it, for the first one that
    // will do if "getNew" says so; the answer is false all the same.
    static bool CheckCurrentSelect(bool getNew);
    static Selectable* GetNewSelectable(Elements elements);
    // Nothing covers it.
    static bool CheckSelectRayEnable(const Selectable& element);

    // Where a direction leads, or null; the focus stays where it is. An element that names its neighbours leads to those alone, any other
    // to the nearest within 60 degrees. The short form starts at the focus and looks at all enabled elements.
    static Selectable* MoveSelectable(Vec2 direction, const Selectable& current, Elements elements, bool checkRay,
                                      bool ignoreDepth = false);
    static Selectable* MoveSelectable(Vec2 direction, bool checkRay);
};

}  // namespace tallivar
