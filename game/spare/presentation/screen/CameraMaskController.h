#pragma once

#include "engine/core/Math.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class MaskPass;

// Covers the picture except for a round hole around a point of the world (`OpenMask`), and uncovers it again (`CloseMask`).
class CameraMaskController : public SceneSingleton<CameraMaskController> {
public:
    // How much the mask's intensity and the position of its hole, both from 0 to 1, can change per second of real time.
    float speed = 0.5f;
    // The intensity of a closed mask, which isn't visible. As the intensity rises to 1, that of an open mask, the hole shrinks.
    float closeIntensity = 0.65f;

    void OpenMask(Vec3 worldPosition);
    // Opens the mask. The task completes this many real seconds after the mask has almost reached its full intensity.
    Task<> OpenMask(Vec3 worldPosition, float delay);
    // Fade the mask out, so that the whole picture is visible again. The first function moves its hole to the given point before that
    void CloseMask(Vec3 worldPosition);
    void CloseMask();

    // Returns the position of a point in the main camera's picture, where the picture is 1 wide and 1 high. Limited to 0.1 to 0.9.
    static Vec2 GetExpectPos(Vec3 worldPosition);

    bool Open() const { return open_; }
    Vec2 TargetPos() const { return targetPos_; }
    // Returns the screen effect on this object that draws the mask. Added if there is none.
    MaskPass& Vignette() const;

    void Init() override;
    void OnFrame() override;
    static void Describe(Fields<CameraMaskController>& f);

private:
    float Goal() const { return open_ ? 1 : closeIntensity; }

    Vec2 targetPos_{0.5f};
    bool open_ = false;
};

}  // namespace tallivar
