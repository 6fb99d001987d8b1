#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "game/Framework/boot/SceneSingleton.h"

namespace tallivar {

// Replays the `Particles` on its object, which are in front of the camera, as speed lines.
class CameraDashEffectController : public SceneSingleton<CameraDashEffectController> {
public:
    float durationTime = 3;
    int emissionCount = 100;
    Vec3 pos;

    void DashShow() { DashShow(durationTime, emissionCount, pos); }
    // Shows speed lines for a number of seconds, `count` in each. They start where the camera shows the point, or in the middle if there is
    // none.
    void DashShow(float duration, int count, std::optional<Vec3> worldPoint = {});

    static void Describe(Fields<CameraDashEffectController>& f);
};

}  // namespace tallivar
