#pragma once

#include <vector>

#include "engine/ui/places/Rect.h"

namespace tallivar {

// Gives rows, columns, grids and what fits its content their places and sizes: once a frame, after the late hooks and the scroll views,
// for what a new size, text, picture, child or activity has marked. Widths come first, measured from the leaves up and given from the
// root down; then heights the same way, because a text needs its width.
class Layout {
public:
    // All that is marked, or everything at and below one rectangle, inside the call.
    static void UpdateNow();
    static void Rebuild(Rect& rect);

    static void MarkDirty(Rect& rect);

    // What an object asks for: what its LayoutElement sets, else the largest that its label, picture or group report.
    static LayoutSizes Wanted(Rect& rect, Axis axis);

private:
    static Rect& RootOf(Rect& rect);
    static void LayOut(Rect& root);
    static void Measure(Rect& rect, Axis axis);
    static void Arrange(Rect& rect, Axis axis);
    static void RebuildBelow(const SceneObject& object);

    Rect* TakeOutermost();

    std::vector<Ref<Rect>> dirty_, done_, postponed_;
    bool updating_ = false;
};

}  // namespace tallivar
