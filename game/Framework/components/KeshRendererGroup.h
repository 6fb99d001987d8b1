#pragma once

#include <vector>

#include "engine/render/Visual.h"
#include "game/Framework/components/BaseObject.h"

namespace tallivar {

// Several visuals that are coloured, faded and sorted as one. Only cut-outs and figures take a colour; shadows and lights keep theirs.
class KeshRendererGroup : public BaseObject {
public:
    // Left empty, it gets the visuals that are active at and below its object when that is created.
    std::vector<Ref<Visual>> rendererList;

    static Colour GetColor(const Visual& visual);
    static void SetColour(Visual& visual, Colour colour);
    void SetColour(Colour colour);
    // That of the first; 0 without any.
    float Alpha() const;
    void SetAlpha(float alpha);

    void SetSortingLayer(DrawLayer layer);
    void SetSortingOrder(int order);

    // An empty group counts as visible.
    bool IsVisible() const;
    // Nothing if the first is gone.
    Bounds RenderBound() const;

    static void Describe(Fields<KeshRendererGroup>& f);

protected:
    void OnAwake() override;

private:
    auto Living() const;
};

}  // namespace tallivar
