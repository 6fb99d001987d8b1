#pragma once

#include "engine/core/Math.h"
#include "engine/core/time/Task.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

class MaskPass;

// Closes a round mask around a point of the world, and opens it again. A mask counts as "open" while it is visible.
class CameraMaskController : public SceneSingleton<CameraMaskController> {
public:
    // How fast intensity and centre approach their targets, per second of real time.
    float speed = 0.5f;
    // The intensity at which the mask isn't visible. A visible one has 1.
    float closeIntensity = 0.65f;

    void OpenMask(Vec3 worldPosition);
    // Completes this many real seconds after the mask has almost reached its target.
    Task<> OpenMask(Vec3 worldPosition, float delay);
    // Make the mask invisible again. The first function moves its centre to the given point before that
    void CloseMask(Vec3 worldPosition);
    void CloseMask();

    // The position of a point on the main camera's picture, limited to the inner 80 %.
    static Vec2 GetExpectPos(Vec3 worldPosition);

    bool Open() const { return open_; }
    Vec2 TargetPos() const { return targetPos_; }
    // The pass on this object. Added if there is none.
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
