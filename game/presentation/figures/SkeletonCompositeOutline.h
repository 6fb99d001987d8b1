#pragma once

#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;
class OutlineProxy;
class WorldFigure;

// Draws one line around the whole figure at or below it, however many parts that is drawn in.
//
// Each part gets two proxies. The mask marks the part's shape in the stencil buffer; the outline draws the same shape several times,
// shifted by the line's width and flat in its colour, wherever no mask of this figure has marked.
class SkeletonCompositeOutline : public Component {
public:
    static constexpr int order = 1100;  // after the figure has been sorted by depth

    // Without one, the first at or below it.
    Ref<WorldFigure> skeletonRenderer;

    bool outlineEnabled = true;
    Colour outlineColor{1, 0.92f, 0.2f, 1};
    float outlineWidth = 3;  // 0 to 8 pixels of a picture that is 1080 high
    bool use8Neighbourhood = true;
    // The alpha at which the mask shows the figure itself. With orders above the figure, it is then seen through what covers it.
    float showThrough = 0;
    float maskAlphaCutoff = 0.01f;  // 0.001 to 0.5

    // Up to 0, it takes one that no other outline has.
    int stencilReference = 0;
    int ResolvedStencilReference() const { return resolvedStencilReference_; }

    // From the lowest order among the figure's parts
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
