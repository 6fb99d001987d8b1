#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "game/battle/character/ManagerBase.h"
#include "game/presentation/screen/ScreenPasses.h"

namespace tallivar {

class ShakeSource;
class VirtualCamera;

// The effects that a character has on the picture: it can activate its own cameras, shake the camera with the `ShakeSource` on the same
// object, and add motion blur.
class CharacterCameraManager : public ManagerBase {
public:
    struct CameraCmd {
        std::string id;
        Ref<VirtualCamera> camera;

        static void Describe(Fields<CameraCmd>& f);
    };
    // The character's own cameras. If several entries have the same id, the last one applies.
    std::vector<CameraCmd> allCamera;

    // Activates or deactivates one of the character's cameras. If another one is just being blended in, the new one gets a higher priority.
    // Does nothing for an unknown id.
    void SetActiveCamera(std::string_view id, bool active, std::optional<float> blendTime = {});
    void ResetAllCameras();

    // Shakes the camera. Does nothing if the player has turned off camera shakes.
    void ImpulseCamera(Vec3 velocity, float duration);
    void MotionBlur(float duration, const tallivar::MotionBlur::Settings& settings);

    void UpdateAction(float deltaTime) override;
    static void Describe(Fields<CharacterCameraManager>& f);

private:
    struct BlendWaitTime {
        float time;
        int priority;
    };

    std::vector<BlendWaitTime> activeFloats_;
};

}  // namespace tallivar
