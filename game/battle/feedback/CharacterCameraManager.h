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

// A character's effects on the camera: its own cameras, shakes with the `ShakeSource` on the same object, and motion blur.
class CharacterCameraManager : public ManagerBase {
public:
    struct CameraCmd {
        std::string id;
        Ref<VirtualCamera> camera;

        static void Describe(Fields<CameraCmd>& f);
    };
    // If several entries have the same id, the last one applies.
    std::vector<CameraCmd> allCamera;

    // A camera that is activated during the blend of another one gets a higher priority. Does nothing for an unknown id.
    void SetActiveCamera(std::string_view id, bool active, std::optional<float> blendTime = {});
    void ResetAllCameras();

    // Does nothing if the player has turned off camera shakes.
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
