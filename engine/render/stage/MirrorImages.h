#pragma once

#include <span>

#include "engine/render/DrawList.h"
#include "engine/render/Viewpoint.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {

class Visual;

// The blurred picture of everything on the stage upside down, which a wet floor shows.
class MirrorImages {
public:
    // From visuals in the order of drawing. Leaves another frame buffer bound.
    void Paint(std::span<const Visual* const> visuals, const Viewpoint& view);
    // Null if there is no screen to draw on.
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
