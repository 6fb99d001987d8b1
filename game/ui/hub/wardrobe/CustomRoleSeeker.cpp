#include "game/ui/hub/wardrobe/CustomRoleSeeker.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "engine/render/stage/CameraPicture.h"
#include "game/battle/character/looks/CustomSkinManager.h"

namespace tallivar {

void CustomRoleSeeker::Describe(Fields<CustomRoleSeeker>& f) {
    f("target", &CustomRoleSeeker::target);
    f("currentManager", &CustomRoleSeeker::currentManager);
    f("camera", &CustomRoleSeeker::camera);
}
REGISTER(CustomRoleSeeker);

void CustomRoleSeeker::LookAt(Vec3 place) const { target->SetPosition(currentManager->GetObject().ToWorld(place)); }

std::shared_ptr<const Texture> CustomRoleSeeker::RenderTexture() const { return camera->Need<CameraPicture>().GetTexture(); }

void CustomRoleSeeker::OnLate() {
    constexpr float distance = 10, followingSpeed = 8;
    SceneObject& eye = camera->GetObject();
    const Vec3 wanted = target->Position() - distance * eye.Forward();
    eye.SetPosition(glm::mix(eye.Position(), wanted, std::min(followingSpeed * Time::UnscaledDelta(), 1.f)));
}

}  // namespace tallivar
