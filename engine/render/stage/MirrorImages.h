#pragma once

#include <span>

#include "engine/render/DrawList.h"
#include "engine/render/Viewpoint.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {

class Visual;

// The blurred, upside-down picture of everything on the stage that a wet floor reflects.
class MirrorImages {
public:
    // Draws the reflections. The visuals must be in drawing order. Afterwards another frame buffer is bound.
    void Paint(std::span<const Visual* const> visuals, const Viewpoint& view);
    // The finished picture of the reflections. Null without a display.
    const Texture* Picture() const { return picture_; }

    int Calls() const { return images_.Calls() + blur_.Calls(); }
    size_t QuadCount() const { return images_.Quads().size(); }

private:
    DrawList images_, blur_;
    Surface sharp_, blurred_;
    AssetRef<Material> blurMaterial_ = Material::Plain("wet_blur");
    const Texture* picture_ = nullptr;
};

}  // namespace tallivar
