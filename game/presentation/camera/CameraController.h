#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/common/Numerics.h"

namespace tallivar {

class CameraBrain;
class VirtualCamera;

// How the picture changes to another virtual camera.
struct CameraChange {
    std::optional<float> blendTime;  // the default: that of the brain for a switch, none for a push
    bool includeInactive = true;     // for a camera that is searched by name
    bool autoActivate = true;
    bool activateParents = false;
    bool deactivateOnPop = false;  // an inactive camera that the push has activated is deactivated again
};

// Functions with which rooms, cutscenes and skills control the main camera. Without a camera they do nothing and return null, false or 0.
// Blends, zooms and movements use scaled time.
class CameraController {
public:
    static CameraBrain* MainCameraBrain();
    static VirtualCamera* LiveCamera();

    // A blend time is used until the next camera is live. Then the brain's default applies again
    static float BlendTime();
    static void SetBlendTime(float seconds);

    // Gives a camera the highest priority
    static bool SwitchVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool SwitchVCam(std::string_view name, const CameraChange& change = {});
    static void SwitchExclusivePriority(const VirtualCamera* camera);
    // Returns whether anything was activated.
    static bool EnsureActive(VirtualCamera* camera, bool activateParents);

    // Fades a camera in above the live one, which stays live, and removes the last one again
    static bool PushVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool PushVCam(std::string_view name, const CameraChange& change = {});
    static bool PopVCam(float blendTime = 0);

    // The live lens: its field of view, or its half height if it is orthographic. Each has a numeric whose base value is the camera's own,
    // which is restored when the camera is no longer live. Modifiers of the first one are visible at once, all other changes after
    // UpdateFOVNumeric
    static float FOV();
    static void SetFOV(float value);
    static FloatNumeric& FOVNumeric();
    static FloatNumeric& OrthographicSizeNumeric();
    static void UpdateFOVNumeric();
    // The caller must start this routine. Modifiers aren't visible meanwhile.
    static Routine ZoomToFOV(float target, float duration);

    // The position of the live camera relative to its target
    static Vec3 Offset();
    static void SetOffset(Vec3 offset);
    static Routine OffsetTo(Vec3 target, float duration);

    // Shakes: a single one, or one in each frame until it is closed or another is opened
    static void Impulse(Vec3 velocity);
    static void Impulse(Vec3 position, Vec3 velocity);
    static void OpenImpulse(Vec3 velocity) { OpenImpulse({}, velocity); }
    static void OpenImpulse(Vec3 position, Vec3 velocity);
    static void CloseImpulse();
};

}  // namespace tallivar
