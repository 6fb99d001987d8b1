#pragma once

#include <memory>

#include "engine/core/scene/Component.h"
#include "engine/render/gpu/Surface.h"

namespace tallivar {

// Has the camera beside it draw into a picture of its own, as large as the screen, and not onto the screen:
//
//     picture->SetTexture(camera->Need<CameraPicture>().GetTexture());
class CameraPicture final : public Component {
public:
    // It shows what the camera saw last. Ask for it in each frame: a screen of another size brings another one. Null without a screen.
    std::shared_ptr<const Texture> GetTexture();

    // The painter's call: sends all drawing here.
    void Begin(Vec2Int size);

private:
    std::shared_ptr<Surface> surface_;
};

}  // namespace tallivar
