/*
 * Restarts a particle system with a new duration, rate and origin, where the origin is a point of
 * the world converted to an offset from the middle of the view.
 */
#include "game/spare/presentation/screen/CameraDashEffectController.h"

#include "engine/core/Screen.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/effects/Particles.h"

namespace tallivar {

void CameraDashEffectController::Describe(Fields<CameraDashEffectController>& f) {
    f("durationTime", &CameraDashEffectController::durationTime);
    f("emissionCount", &CameraDashEffectController::emissionCount);
    f("pos", &CameraDashEffectController::pos);
}
REGISTER(CameraDashEffectController);

void CameraDashEffectController::DashShow(float duration, int count, std::optional<Vec3> worldPoint) {
    constexpr float viewHeight = 1.7f;  // metres, at the distance of the particles
    Particles* particles = Get<Particles>();
    if (!particles) return;

    const Camera* camera = Camera::Main();
    // View coordinates run from 0 to 1, so subtracting 0.5 makes the middle 0. Without a point or
    // a main camera the offset is 0 too.
    const Vec2 fromMiddle = worldPoint && camera ? Vec2(camera->WorldToView(*worldPoint)) - 0.5f : Vec2();
    particles->Stop(Particles::Living::Vanish);
    particles->duration = duration;
    particles->rate = static_cast<float>(count);
    // With an aspect of 2, the view point (1, 0.5) becomes 0.5 * 2 * 1.7 = 1.7 metres to the side
    // and 0 in height.
    particles->source.place = Vec3(fromMiddle * Vec2(The<Screen>().Aspect(), 1) * viewHeight, 0);
    particles->Play();
}

}  // namespace tallivar
