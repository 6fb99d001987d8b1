#pragma once

#include <optional>

#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

class Camera;

// Applies its settings to the haze on the same object. The clear centre of the haze can follow the hero.
class DesertHeatHazeController : public Component {
public:
    static constexpr int order = 2000;  // runs after the camera and the hero have moved

    // The centre in these settings is used if the haze has no target.
    DesertHeatHaze::Settings settings{.intensity = 0.012f, .speed = 1.35f};
    float volumePriority = 25;

    // The target of the centre, which isn't used if the haze covers the whole screen, and the rate per second at which the centre follows
    bool followFocusTargetScreenPosition = false;
    Ref<SceneObject> focusTarget;
    bool autoFindPlayerFocusTarget = true;
    float focusFollowLerp = 6;

    // By default the main camera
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
