#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/materials/Texture.h"

namespace tallivar {

// Puts all canvases on the screen: The<InterfacePainting>(). It keeps no meshes; writing them anew costs less than knowing which hold.
class InterfacePainting {
public:
    // Writes the frame's quads. That needs no screen.
    const DrawList& Write();
    void Draw();

private:
    // What the groups and clips above something add up to.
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
