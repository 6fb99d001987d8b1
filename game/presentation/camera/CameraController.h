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
    std::optional<float> blendTime;  // seconds; by default the CameraBrain's `blendTime` for `SwitchVCam`, and 0 for `PushVCam`
    bool includeInactive = true;     // for a camera that is given by name: whether inactive ones are searched, too
    bool autoActivate = true;
    bool activateParents = false;
    bool deactivateOnPop = false;  // whether `PopVCam` deactivates the camera if `PushVCam` has activated it
};

// Functions with which rooms, cutscenes and skills control the main camera. Without a camera they do nothing and return null, false or 0.
// Blends, zooms and movements use scaled time.
class CameraController {
public:
    static CameraBrain* MainCameraBrain();
    static VirtualCamera* LiveCamera();

    // The seconds that the next change of cameras takes. Afterwards the default of the CameraBrain applies again
    static float BlendTime();
    static void SetBlendTime(float seconds);

    // Switch to a camera by giving it the highest priority
    static bool SwitchVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool SwitchVCam(std::string_view name, const CameraChange& change = {});
    static void SwitchExclusivePriority(const VirtualCamera* camera);
    // Activates a camera, and if requested also its parents. Returns whether anything had to be activated.
    static bool EnsureActive(VirtualCamera* camera, bool activateParents);

    // Blend another camera over the picture of the live one, and remove the camera that was pushed last. The live camera stays the same, so
    // zoom and offset still refer to it
    static bool PushVCam(VirtualCamera* camera, const CameraChange& change = {});
    static bool PushVCam(std::string_view name, const CameraChange& change = {});
    static bool PopVCam(float blendTime = 0);

    // The zoom of the live camera: its field of view in degrees, or half the picture's height in metres if it is orthographic. Modifiers
    // can be added to both values to change them for a time. Modifiers of `FOVNumeric` are visible at once, all other changes after
    // `UpdateFOVNumeric`. When the camera is no longer live, it gets its own value back
    static float FOV();
    static void SetFOV(float value);
    static FloatNumeric& FOVNumeric();
    static FloatNumeric& OrthographicSizeNumeric();
    static void UpdateFOVNumeric();
    // Changes the live camera's field of view to `target` degrees within `duration` seconds. If it is orthographic, `target` is half the
    // picture's height in metres. The caller must start this routine. Until it ends, modifiers of the zoom aren't visible.
    static Routine ZoomToFOV(float target, float duration);

    // The position of the live camera relative to the object that it follows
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
