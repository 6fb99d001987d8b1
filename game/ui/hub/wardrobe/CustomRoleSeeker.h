#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Camera;
class CustomSkinManager;
class SceneObject;
class Texture;

// Shows a figure in the wardrobe. The figure is outside the visible world, and a camera renders it into a texture. The camera follows
// `target`, which `LookAt` places on the figure.
class CustomRoleSeeker final : public Component {
public:
    static void Describe(Fields<CustomRoleSeeker>& f);

    Ref<SceneObject> target;
    Ref<CustomSkinManager> currentManager;  // the clothes of the figure in the wardrobe
    Ref<Camera> camera;

    // Points the camera at a place, which is given in the figure's local space.
    void LookAt(Vec3 place) const;
    // The texture with the picture of the figure, or null if the game runs without a display.
    std::shared_ptr<const Texture> RenderTexture() const;

    void OnLate() override;
};

}  // namespace tallivar
