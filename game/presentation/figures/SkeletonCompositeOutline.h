#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class OutlineProxy;
class WorldFigure;

// Draws a single outline around the figure at or below this object, however many parts that consists of.
//
// Each part gets two additional visuals. The mask marks the part's shape in the stencil buffer. The outline draws the same shape several
// times in a single colour, shifted by the line's width, wherever this figure's masks haven't marked.
class SkeletonCompositeOutline : public Component {
public:
    static constexpr int order = 1100;  // the order of updates: after the figure was sorted by depth

    // The figure to draw the outline around. If none is set, the first one at or below this object is used.
    Ref<WorldFigure> skeletonRenderer;

    bool outlineEnabled = true;
    Colour outlineColor{1, 0.92f, 0.2f, 1};
    float outlineWidth = 3;  // in pixels, from 0 to 8, for a picture 1080 pixels high
    bool use8Neighbourhood = true;
    // The opacity with which the figure is drawn a second time, together with the masks that mark its shape. If the masks are drawn above
    // other figures, this figure is visible through them.
    float showThrough = 0;
    float maskAlphaCutoff = 0.01f;  // pixels of the figure with a lower alpha don't count as part of its shape; 0.001 to 0.5

    // The value that marks the figure's shape in the stencil buffer, so that the outline isn't drawn there. If it is 0 or less, one is
    // chosen that no other outline uses.
    int stencilReference = 0;
    int ResolvedStencilReference() const { return resolvedStencilReference_; }

    // When the figure's shape is marked and when the outline is drawn, relative to the figure's part with the lowest sorting order
    int maskSortingOrderOffset = -2, outlineSortingOrderOffset = -1;

    void OnEnabled() override;
    void OnLate() override;
    void OnDisabled() override;
    void OnDestroyed() override { DestroyProxies(); }
    static void Describe(Fields<SkeletonCompositeOutline>& f);

private:
    void AllocateStencilReference();
    void RebuildProxies();
    void DestroyProxies();

    std::vector<Ref<OutlineProxy>> proxies_;
    int resolvedStencilReference_ = 0;
    bool autoAllocated_ = false;
};

}  // namespace tallivar
