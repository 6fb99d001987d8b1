#pragma once

#include <optional>

#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

class Camera;

// Drives a haze on its own object from its settings, and can keep the haze's calm centre on the hero.
class DesertHeatHazeController : public Component {
public:
    static constexpr int order = 2000;  // after the camera and the hero have moved

    // Its centre is that for a haze without a target.
    DesertHeatHaze::Settings settings{.intensity = 0.012f, .speed = 1.35f};
    float volumePriority = 25;

    // Its target, unless it covers the whole screen; and how fast it follows, as a rate a second
    bool followFocusTargetScreenPosition = false;
    Ref<SceneObject> focusTarget;
    bool autoFindPlayerFocusTarget = true;
    float focusFollowLerp = 6;

    // Without one, the main camera
    Ref<Camera> renderCamera;
    bool forceCameraPostProcessing = true;

    void OnEnabled() override;
    void OnLate() override;
    void OnDisabled() override;
    static void Describe(Fields<DesertHeatHazeController>& f);

private:
    const SceneObject* GetFocusTarget();
    Vec2 GetFocusCenter(const Camera* camera);

    Ref<DesertHeatHaze> haze_;
    Ref<SceneObject> taggedPlayer_;
    std::optional<Vec2> currentFocusCenter_;
};

}  // namespace tallivar
