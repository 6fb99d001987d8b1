#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/curves/Ease.h"
#include "engine/render/camera/VirtualCamera.h"

namespace tallivar {

// Moves the camera on the same object to the virtual camera that is currently shown. After a change it blends from one to the other. Then
// it mixes in the virtual cameras that were added with SetOverride, and adds shakes.
class CameraBrain : public Component {
public:
    // Runs before other late hooks. Health bars and numbers position themselves on the screen there, and would lag behind the hero if the
    // camera moved afterwards.
    static constexpr int order = -1000;

    static void Describe(Fields<CameraBrain>& f);

    // The duration of the blend from one virtual camera to the next, in seconds of scaled time. 0 switches at once. It is read before
    // onActivated is raised, so a listener may already restore the previous value.
    float blendTime = 2;
    Ease blendEase = Ease::SineInOut;
    // Raised when another virtual camera is shown, with the new one and the previous one, which may be null. Also raised for the first one,
    // and if there is no blend.
    Event<VirtualCamera*, VirtualCamera*> onActivated;

    // The virtual camera that was shown after the last late hook or Snap. Null if there was none.
    VirtualCamera* Live() const { return live_.Get(); }
    bool IsBlending() const { return blend_.has_value(); }
    // Ends blends and damping at once, so that screen positions are right in this frame, for example after a teleport.
    void Snap();

    // Mixes the picture towards another virtual camera, which needn't be active. With an id of -1, adds a new override and returns its id.
    // Overrides are applied in the order in which they were added.
    int SetOverride(int id, VirtualCamera* camera, float weight);
    void ReleaseOverride(int id);

    void OnLate() override;

private:
    struct Blend {
        CameraPose from;
        float seconds = 0, elapsed = 0;
    };
    struct Override {
        int id;
        Ref<VirtualCamera> camera;
        float weight = 0;
    };

    void ChooseLive();
    void Show();

    Ref<VirtualCamera> live_;
    std::optional<CameraPose> picture_;  // the pose before overrides and shakes; empty until a virtual camera was shown
    std::optional<Blend> blend_;
    std::vector<Override> overrides_;
    int nextOverride_ = 1;
};

}  // namespace tallivar
