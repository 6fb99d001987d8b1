#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/materials/Texture.h"

namespace tallivar {

// Draws all canvases: The<InterfacePainting>(). It keeps no meshes, because rebuilding them is faster than tracking which are still valid.
class InterfacePainting {
public:
    // Collects everything that the canvases show in this frame. Works without a display.
    const DrawList& Write();
    void Draw();

private:
    // What the Groups and ClipRects of a graphic's own object and its parents do to it: it is faded to "alpha" and cropped to "clip".
    struct Cover {
        float alpha = 1;
        std::optional<Area> clip;
    };

    void FindCovers();
    void WriteEntries(bool followsLastFrame);
    void SendFreshLetters();

    DrawList list_;
    std::vector<Cover> covers_;
    AssetRef<Material> plain_, textured_;
    std::optional<TextureArray> letterPages_;
    std::int64_t lastFrame_ = -2;
};

}  // namespace tallivar
