#pragma once

#include <memory>

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Camera;
class CustomSkinManager;
class SceneObject;
class Texture;

// A figure far away from everything, with a camera that follows a target and draws into a picture of its own.
class CustomRoleSeeker final : public Component {
public:
    static void Describe(Fields<CustomRoleSeeker>& f);

    Ref<SceneObject> target;
    Ref<CustomSkinManager> currentManager;  // of the figure
    Ref<Camera> camera;

    // A place in the figure's own space.
    void LookAt(Vec3 place) const;
    // What the camera sees; null without a screen.
    std::shared_ptr<const Texture> RenderTexture() const;

    void OnLate() override;
};

}  // namespace tallivar
