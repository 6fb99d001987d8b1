/*
 * Moves a mask's intensity and centre step by step towards goals. `OpenMask` and `CloseMask`
 * mainly set these goals, and `OnFrame` does the moving, so nothing changes gradually unless the
 * component gets its frames.
 */
#include "game/spare/presentation/screen/CameraMaskController.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

void CameraMaskController::Describe(Fields<CameraMaskController>& f) {
    f("speed", &CameraMaskController::speed);
    f("closeIntensity", &CameraMaskController::closeIntensity);
}
REGISTER(CameraMaskController);

MaskPass& CameraMaskController::Vignette() const { return GetObject().GetOrAdd<MaskPass>(); }

// Starts at the intensity that counts as unseen, so that no mask shows before the first
// `OpenMask`.
void CameraMaskController::Init() { Vignette().intensity = Vignette().unseenAt = closeIntensity; }

Vec2 CameraMaskController::GetExpectPos(Vec3 worldPosition) {
    const Camera* camera = Camera::Main();
    return camera ? glm::clamp(Vec2(camera->WorldToView(worldPosition)), 0.1f, 0.9f) : Vec2(0.5f);
}

void CameraMaskController::OpenMask(Vec3 worldPosition) {
    targetPos_ = GetExpectPos(worldPosition);
    open_ = true;
}

Task<> CameraMaskController::OpenMask(Vec3 worldPosition, float delay) {
    // With the default values, the intensity goes from 0.65 to 0.9 in about 0.5 s before the delay
    // begins. The goal is read anew in each frame, so a `CloseMask` in between makes the task wait
    // for the closed intensity instead.
    constexpr float nearEnough = 0.1f;
    OpenMask(worldPosition);
    while (std::abs(Vignette().intensity - Goal()) > nearEnough) co_await NextFrame();
    co_await RealSeconds(delay);
}

void CameraMaskController::CloseMask(Vec3 worldPosition) {
    // The centre jumps to the point at once, and then glides to the middle while the mask fades.
    Vignette().center = GetExpectPos(worldPosition);
    CloseMask();
}

void CameraMaskController::CloseMask() {
    open_ = false;
    targetPos_ = Vec2(0.5f);
}

void CameraMaskController::OnFrame() {
    MaskPass& mask = Vignette();
    // Real time, so the mask also moves while the game is slowed down or paused.
    const float step = speed * Time::UnscaledDelta();
    mask.unseenAt = closeIntensity;
    mask.intensity = MoveTowards(mask.intensity, Goal(), step);
    mask.center = MoveTowards(mask.center, targetPos_, step);
}

}  // namespace tallivar
