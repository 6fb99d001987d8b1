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

// What a character does to the picture: its own cameras, shakes through the `ShakeSource` beside it, and motion blur.
class CharacterCameraManager : public ManagerBase {
public:
    struct CameraCmd {
        std::string id;
        Ref<VirtualCamera> camera;

        static void Describe(Fields<CameraCmd>& f);
    };
    // Of two with one id, the later counts.
    std::vector<CameraCmd> allCamera;

    // A camera that is raised while another's blend runs outranks it. An unknown id does nothing.
    void SetActiveCamera(std::string_view id, bool active, std::optional<float> blendTime = {});
    void ResetAllCameras();

    // Unless the player has switched shaking off.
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
