/*
 * Redirects a camera's drawing into a shared surface and hands out its texture.
 */
#include "engine/render/stage/CameraPicture.h"

#include "engine/core/Screen.h"
#include "engine/core/The.h"
#include "engine/core/fields/Fields.h"

namespace tallivar {

REGISTER(CameraPicture);

// The surface exists as long as anyone holds its texture.
std::shared_ptr<const Texture> CameraPicture::GetTexture() {
    if (!The<Screen>().CanDraw()) return nullptr;
    if (!surface_) {
        // Begin binds the new surface, so the caller's target is put back afterwards.
        const DrawTarget target = DrawTarget::Current();
        Begin(The<Screen>().Size());
        target.Use();
    }
    // The pointer leads to the texture but shares ownership of the whole surface.
    return {surface_, &surface_->Picture()};
}

void CameraPicture::Begin(Vec2Int size) {
    // A new size gets a new surface, so textures already handed out stay valid.
    if (!surface_ || surface_->Picture().Size() != size) surface_ = std::make_shared<Surface>();
    surface_->Begin(size);
}

}  // namespace tallivar
