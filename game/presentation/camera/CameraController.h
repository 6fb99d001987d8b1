#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/common/Numerics.h"

namespace tallivar {

class CameraBrain;
class VirtualCamera;

// How the picture goes over to another virtual camera.
struct CameraChange {
    std::optional<float> blendTime;  // without one a switch takes the brain's default, and a push cuts
    bool includeInactive = true;     // for a camera that is asked for by name
    bool autoActivate = true;
    bool activateParents = false;
    bool deactivateOnPop = false;  // a camera that the push had to wake goes back to sleep
};

// What rooms, cutscenes and skills do with the main camera. Where there is no camera to do it with, nothing happens and the answer is
// none, false or 0. Blends, zooms and moves run on scaled time.
class CameraController {
public:
    static CameraBrain* MainCameraBrain();
    static VirtualCamera* LiveCamera();

    // A blend time lasts until the next camera goes live; then the brain has its default again
    static float BlendTime();
    static void SetBlendTime(float seconds);

    // Makes a camera the one with the highest priority
    static bool SwitchVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool SwitchVCam(std::string_view name, const CameraChange& change = {});
    static void SwitchExclusivePriority(const VirtualCamera* camera);
    // Answers whether it activated anything.
    static bool EnsureActive(VirtualCamera* camera, bool activateParents);

    // Fades a camera in above the live one, which stays live, and takes the last one off again
    static bool PushVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool PushVCam(std::string_view name, const CameraChange& change = {});
    static bool PopVCam(float blendTime = 0);

    // The live lens: its field of view, or its half height if it is orthographic. Each has a numeric whose base is the camera's own
    // value, which it shows again once it is left. Modifiers of the first show at once, all other changes after UpdateFOVNumeric
    static float FOV();
    static void SetFOV(float value);
    static FloatNumeric& FOVNumeric();
    static FloatNumeric& OrthographicSizeNumeric();
    static void UpdateFOVNumeric();
    // For the caller to run. Modifiers don't show meanwhile.
    static Routine ZoomToFOV(float target, float duration);

    // Where the live camera stands, seen from what it follows
    static Vec3 Offset();
    static void SetOffset(Vec3 offset);
    static Routine OffsetTo(Vec3 target, float duration);

    // Shakes: one, or one in each frame until it is closed or another is opened
    static void Impulse(Vec3 velocity);
    static void Impulse(Vec3 position, Vec3 velocity);
    static void OpenImpulse(Vec3 velocity) { OpenImpulse({}, velocity); }
    static void OpenImpulse(Vec3 position, Vec3 velocity);
    static void CloseImpulse();
};

}  // namespace tallivar
