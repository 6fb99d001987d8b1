#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/time/Routine.h"
#include "game/common/Numerics.h"

namespace tallivar {

class CameraBrain;
class VirtualCamera;

// Settings for a change from the current virtual camera to another one.
struct CameraChange {
    std::optional<float> blendTime;  // seconds of blending; the default is the brain's `blendTime` for a switch, and none for a push
    bool includeInactive = true;     // for a camera that is given by name: whether inactive ones are searched, too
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

    // The seconds that the next change of cameras takes. After it the brain's default applies again
    static float BlendTime();
    static void SetBlendTime(float seconds);

    // Switch to a camera by giving it the highest priority
    static bool SwitchVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool SwitchVCam(std::string_view name, const CameraChange& change = {});
    static void SwitchExclusivePriority(const VirtualCamera* camera);
    // Activates a camera, and if requested also its parents. Returns whether anything had to be activated.
    static bool EnsureActive(VirtualCamera* camera, bool activateParents);

    // Blend another camera over the current one, which stays live, and remove the camera that was pushed last
    static bool PushVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool PushVCam(std::string_view name, const CameraChange& change = {});
    static bool PopVCam(float blendTime = 0);

    // The zoom of the live camera: its field of view, or half its height if it is orthographic. Each has a numeric, whose modifiers can
    // change it for a time. Modifiers of `FOVNumeric` are visible at once, all other changes after `UpdateFOVNumeric`. When the camera is
    // no longer live, it gets its own value back
    static float FOV();
    static void SetFOV(float value);
    static FloatNumeric& FOVNumeric();
    static FloatNumeric& OrthographicSizeNumeric();
    static void UpdateFOVNumeric();
    // Changes the zoom over a number of seconds. The caller must start this routine. Until it ends, modifiers of the numerics aren't
    // visible.
    static Routine ZoomToFOV(float target, float duration);

    // The position of the live camera relative to its target
    static Vec3 Offset();
    static void SetOffset(Vec3 offset);
    static Routine OffsetTo(Vec3 target, float duration);

    // Shake the camera: once, or again in each frame until `CloseImpulse` or the next `OpenImpulse`
    static void Impulse(Vec3 velocity);
    static void Impulse(Vec3 position, Vec3 velocity);
    static void OpenImpulse(Vec3 velocity) { OpenImpulse({}, velocity); }
    static void OpenImpulse(Vec3 position, Vec3 velocity);
    static void CloseImpulse();
};

}  // namespace tallivar
