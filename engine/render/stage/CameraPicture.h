#pragma once

#include <memory>

#include "engine/core/scene/Component.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {

// Makes the camera on the same object draw into a texture of the screen's size instead of onto the screen:
//
//     picture->SetTexture(camera->Need<CameraPicture>().GetTexture());
class CameraPicture final : public Component {
public:
    // The texture with what the camera saw last. Call this in each frame, because the texture is replaced when the screen's size changes.
    // Null without a display.
    std::shared_ptr<const Texture> GetTexture();

    // Called by the painter: directs all drawing into this texture.
    void Begin(Vec2Int size);

private:
    std::shared_ptr<Surface> surface_;
};

}  // namespace tallivar
