#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Replays the `Particles` beside it, which stand in front of the camera, as lines of speed.
class CameraDashEffectController : public SceneSingleton<CameraDashEffectController> {
public:
    float durationTime = 3;
    int emissionCount = 100;
    Vec3 pos;

    void DashShow() { DashShow(durationTime, emissionCount, pos); }
    // So many a second, from where the camera shows the point; without one, from the middle.
    void DashShow(float duration, int count, std::optional<Vec3> worldPoint = {});

    static void Describe(Fields<CameraDashEffectController>& f);
};

}  // namespace tallivar
