#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Camera;
class CustomSkinManager;
class SceneObject;
class Texture;

// A figure outside the visible world, with a camera that follows a target and renders into a texture.
class CustomRoleSeeker final : public Component {
public:
    static void Describe(Fields<CustomRoleSeeker>& f);

    Ref<SceneObject> target;
    Ref<CustomSkinManager> currentManager;  // of the figure
    Ref<Camera> camera;

    // Points the camera at a place, which is given in the figure's local space.
    void LookAt(Vec3 place) const;
    // The camera's texture, or null if there is no screen.
    std::shared_ptr<const Texture> RenderTexture() const;

    void OnLate() override;
};

}  // namespace tallivar
