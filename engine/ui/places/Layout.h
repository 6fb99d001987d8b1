#pragma once

#include <vector>

#include "engine/ui/places/Rect.h"

namespace tallivar {

// Arranges rows, columns, grids and elements that fit their content: once a frame, after the late hooks and scroll views, for everything
// that a changed size, text, picture, child or activity has marked. First widths are measured from the leaves up and set from the root
// down, then heights in the same way, because a text's height depends on its width.
class Layout {
public:
    // Updates the layout now instead of later in the frame: all that has changed, or only one rectangle and everything below it.
    static void UpdateNow();
    static void Rebuild(Rect& rect);

    static void MarkDirty(Rect& rect);

    // The sizes that an object needs: those of its LayoutElement, otherwise the largest that its label, picture or group report.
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
