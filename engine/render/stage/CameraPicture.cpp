#include "engine/render/stage/CameraPicture.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

REGISTER(CameraPicture);

// The surface lives as long as anybody shows its texture.
std::shared_ptr<const Texture> CameraPicture::GetTexture() const {
    return surface_ ? std::shared_ptr<const Texture>(surface_, &surface_->Picture()) : nullptr;
}

void CameraPicture::Begin(Vec2Int size) {
    if (!surface_ || surface_->Picture().Size() != size) surface_ = std::make_shared<Surface>();
    surface_->Begin(size);
}

}  // namespace tallivar
