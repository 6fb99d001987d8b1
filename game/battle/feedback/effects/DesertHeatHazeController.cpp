/*
 * Copies its settings to the haze in each late update and replaces the centre with one that it
 * computes. `GetFocusTarget` chooses the object to follow, and `GetFocusCenter` turns its position
 * into a smoothed point on the screen. `currentFocusCenter_` holds that point between frames;
 * while it is empty, the next centre is taken without a glide.
 */
#include "game/battle/feedback/effects/DesertHeatHazeController.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/scene/Scenes.h"
#include "engine/core/time/Time.h"
#include "engine/render/Camera.h"
#include "game/battle/character/CharacterTotalController.h"
#include "game/battle/character/RoleAssetManager.h"

namespace tallivar {

void DesertHeatHazeController::Describe(Fields<DesertHeatHazeController>& f) {
    f("settings", &DesertHeatHazeController::settings);
    f("volumePriority", &DesertHeatHazeController::volumePriority);
    f("followFocusTargetScreenPosition", &DesertHeatHazeController::followFocusTargetScreenPosition);
    f("focusTarget", &DesertHeatHazeController::focusTarget);
    f("autoFindPlayerFocusTarget", &DesertHeatHazeController::autoFindPlayerFocusTarget);
    f("focusFollowLerp", &DesertHeatHazeController::focusFollowLerp);
    f("renderCamera", &DesertHeatHazeController::renderCamera);
    f("forceCameraPostProcessing", &DesertHeatHazeController::forceCameraPostProcessing);
}
REGISTER(DesertHeatHazeController);

void DesertHeatHazeController::OnEnabled() {
    haze_ = GetObject().GetOrAdd<DesertHeatHaze>();
    currentFocusCenter_.reset();
    // Applies the settings at once, so the haze doesn't have to wait for the next late update.
    OnLate();
}

void DesertHeatHazeController::OnDisabled() {
    // Only the haze's copy is cleared. The controller's own settings survive, so enabling it again
    // restores the intensity.
    if (haze_) haze_->settings.intensity = 0;
}

void DesertHeatHazeController::OnLate() {
    if (!haze_) return;
    haze_->settings = settings;
    haze_->volumePriority = volumePriority;
    // Forgets the centre of an invisible haze, so that it reappears directly at its target.
    if (settings.intensity <= DesertHeatHaze::leastIntensity) return currentFocusCenter_.reset();

    Camera* camera = renderCamera ? renderCamera.Get() : Camera::Main();
    if (camera && forceCameraPostProcessing) camera->allowsPasses = true;
    const Vec2 centre = GetFocusCenter(camera);
    haze_->settings.centerX = centre.x;
    haze_->settings.centerY = centre.y;
}

Vec2 DesertHeatHazeController::GetFocusCenter(const Camera* camera) {
    const bool follows = !settings.fullScreen && followFocusTargetScreenPosition;
    Vec2 goal(settings.centerX, settings.centerY);
    if (const SceneObject* target = follows && camera ? GetFocusTarget() : nullptr) {
        // A target behind the camera has no usable place on the screen, so the centre from the
        // settings stays the goal.
        if (const Vec3 seen = camera->WorldToView(target->Position()); seen.z > 0) goal = seen;
    }
    goal = glm::clamp(goal, 0.f, 1.f);

    const bool glides = follows && focusFollowLerp > 0 && currentFocusCenter_;
    // The exponential makes the glide independent of the frame rate. At a rate of 6, a frame of
    // 1/60 s covers about 10 percent of the distance. Unscaled time keeps it moving while the game
    // is slowed.
    currentFocusCenter_ = glides ? Lerp(*currentFocusCenter_, goal, 1 - std::exp(-focusFollowLerp * Time::UnscaledDelta())) : goal;
    return *currentFocusCenter_;
}

const SceneObject* DesertHeatHazeController::GetFocusTarget() {
    if (focusTarget || !autoFindPlayerFocusTarget) return focusTarget.Get();
    if (const CharacterTotalController* hero = RoleAssetManager::Hero(); hero && hero->GetObject().IsActive()) return &hero->GetObject();
    // Reuses the last object found by tag while it is active, which avoids a search of the scenes
    // in each frame.
    if (taggedPlayer_ && taggedPlayer_->IsActive()) return taggedPlayer_.Get();

    for (const SceneObject* tagged : Scenes::FindAllTagged("Player")) {
        if (const auto* character = tagged->InParents<CharacterTotalController>()) return (taggedPlayer_ = character->GetObject()).Get();
    }
    return nullptr;
}

}  // namespace tallivar
