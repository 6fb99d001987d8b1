#pragma once

#include "engine/core/Math.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class MaskPass;

// Draws a round mask in around a point of the world, and lets it out again. An "open" mask is one that is seen.
class CameraMaskController : public SceneSingleton<CameraMaskController> {
public:
    // How fast intensity and centre go to their goals, a second of real time.
    float speed = 0.5f;
    // The intensity at which the mask isn't seen. An open one has 1.
    float closeIntensity = 0.65f;

    void OpenMask(Vec3 worldPosition);
    // Done so many real seconds after the mask has nearly reached its goal.
    Task<> OpenMask(Vec3 worldPosition, float delay);
    // The first jumps to the point, and widens from there
    void CloseMask(Vec3 worldPosition);
    void CloseMask();

    // Where the main camera shows a point, kept within the inner 80 % of the picture.
    static Vec2 GetExpectPos(Vec3 worldPosition);

    bool Open() const { return open_; }
    Vec2 TargetPos() const { return targetPos_; }
    // The pass beside it, added if there is none.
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
