#pragma once

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/curves/Ease.h"
#include "engine/render/camera/VirtualCamera.h"

namespace tallivar {

// Moves the camera beside it to what the live virtual camera sees: blended after a change, then mixed with overrides, then shaken.
class CameraBrain : public Component {
public:
    // Bars and numbers place themselves in their late hooks, and would lag behind a running hero if the camera moved after them.
    static constexpr int order = -1000;

    static void Describe(Fields<CameraBrain>& f);

    // Seconds of scaled time; 0 cuts. A change takes it before it tells anybody, so a listener may put another back.
    float blendTime = 2;
    Ease blendEase = Ease::SineInOut;
    // With the camera that is live now and the one before, which may be null. Cuts and the first camera are told too.
    Event<VirtualCamera*, VirtualCamera*> onActivated;

    // As of the last late step or Snap; null if there was none.
    VirtualCamera* Live() const { return live_.Get(); }
    bool IsBlending() const { return blend_.has_value(); }
    // Ends blends and damping inside the call, so that screen points are right in this frame: after a teleport.
    void Snap();

    // The picture is mixed towards overrides in the order they came; their cameras need not be active. An id of -1 makes a new one.
    // Answers the id.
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
    std::optional<CameraPose> picture_;  // before overrides and shakes; none until a virtual camera has been shown
    std::optional<Blend> blend_;
    std::vector<Override> overrides_;
    int nextOverride_ = 1;
};

}  // namespace tallivar
