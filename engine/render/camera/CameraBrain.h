#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/curves/Ease.h"
#include "engine/render/camera/VirtualCamera.h"

namespace tallivar {

// Moves the camera on the same object to the live virtual camera: first blends after a change, then mixes in overrides, then adds shakes.
class CameraBrain : public Component {
public:
    // Runs before other late hooks, because bars and numbers position themselves there, and would lag behind the hero if the camera moved
    // afterwards.
    static constexpr int order = -1000;

    static void Describe(Fields<CameraBrain>& f);

    // In seconds of scaled time; 0 cuts. A change reads it before listeners are notified, so a listener may restore the previous value.
    float blendTime = 2;
    Ease blendEase = Ease::SineInOut;
    // Raised with the new live camera and the previous one, which may be null. Also raised for cuts and for the first camera.
    Event<VirtualCamera*, VirtualCamera*> onActivated;

    // The live camera of the last late step or Snap, or null.
    VirtualCamera* Live() const { return live_.Get(); }
    bool IsBlending() const { return blend_.has_value(); }
    // Ends blends and damping at once, so that screen positions are right in this frame, for example after a teleport.
    void Snap();

    // Mixes the picture towards another camera, which needn't be active. Overrides are applied in the order in which they were added. An id
    // of -1 adds a new one. Returns the id.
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
    std::optional<CameraPose> picture_;  // before overrides and shakes; empty until a virtual camera was shown
    std::optional<Blend> blend_;
    std::vector<Override> overrides_;
    int nextOverride_ = 1;
};

}  // namespace tallivar
