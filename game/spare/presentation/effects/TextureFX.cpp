/*
 * Places the effect as requested and begins it, and lets a tint last no longer than the effect, so
 * that the next use starts with the material's own colour.
 */
#include "game/spare/presentation/effects/TextureFX.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Visual.h"
#include "game/common/Transforms.h"

namespace tallivar {

REGISTER(TextureFX);

void TextureFX::OnRelease(const Request& request) {
    SetPosition(GetObject(), request.position);
    GetObject().SetRotation(request.rotation);
    Begin();
}

void TextureFX::ControlColor(Colour colour) {
    Visual* visual = Get<Visual>();
    if (!visual) return Log::Warning("Renderer component is missing!");
    visual->Material().Set(values::colour, colour.WithAlpha(Clamp01(colour.a)));
    isTinted_ = true;
}

void TextureFX::OnReleaseOver() {
    Visual* visual = Get<Visual>();
    // The flag is reset even if the visual is gone. Without a tint from `ControlColor`, the
    // material's values aren't touched.
    if (std::exchange(isTinted_, false) && visual) visual->Material().values.Clear(values::colour);
}

}  // namespace tallivar
