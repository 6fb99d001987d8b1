#pragma once

#include <optional>

#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

class Camera;

// Applies its settings to the heat haze on the same object. The haze has a clear centre, which can follow the hero on the screen.
class DesertHeatHazeController : public Component {
public:
    static constexpr int order = 2000;  // update order: after the camera and the hero have moved

    // The settings of the haze. Its centre is only used if the haze doesn't follow an object.
    DesertHeatHaze::Settings settings{.intensity = 0.012f, .speed = 1.35f};
    float volumePriority = 25;

    // Whether and how the centre of the haze follows an object on the screen. A haze that covers the whole screen never does.
    // `focusFollowLerp` is the rate per second at which the centre approaches the object
    bool followFocusTargetScreenPosition = false;
    Ref<SceneObject> focusTarget;
    bool autoFindPlayerFocusTarget = true;
    float focusFollowLerp = 6;

    // The camera that displays the haze, by default the main camera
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
