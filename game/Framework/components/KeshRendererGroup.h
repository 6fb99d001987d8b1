#pragma once

#include <vector>

#include "engine/render/Visual.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Several visuals that are coloured, faded and sorted together. Colours only affect drawings and figures, not shadows and lights.
class KeshRendererGroup : public BaseObject {
public:
    // If empty, it is filled with all active visuals at and below its object when this component is created.
    std::vector<Ref<Visual>> rendererList;

    static Colour GetColor(const Visual& visual);
    static void SetColour(Visual& visual, Colour colour);
    void SetColour(Colour colour);
    // The alpha of the first visual, or 0 if there is none.
    float Alpha() const;
    void SetAlpha(float alpha);

    void SetSortingLayer(DrawLayer layer);
    void SetSortingOrder(int order);

    // Returns whether any visual in the group is visible. A group without visuals counts as visible.
    bool IsVisible() const;
    // Returns the group's bounds in the world, or an empty box if the first visual was destroyed.
    Bounds RenderBound() const;

    static void Describe(Fields<KeshRendererGroup>& f);

protected:
    void OnAwake() override;

private:
    auto Living() const;
};

}  // namespace tallivar
