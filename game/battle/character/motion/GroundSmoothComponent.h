#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "game/common/Numerics.h"

namespace tallivar {

// What a piece of ground is like underfoot: how it sounds, and how slippery it is.
class GroundSmoothComponent final : public Component {
public:
    static constexpr float maxSlowDownSpeed = 1000;  // m/s², where nothing slips at all
    static constexpr float maxFallSpeed = 30;        // m/s, sliding downhill

    static void Describe(Fields<GroundSmoothComponent>& f);

    std::string fxPairID;
    std::string audioMaterialID;
    FloatNumeric smoothValue{5};

    // How hard a character brakes on it, and what is left of its acceleration, given how slippery it is itself
    float AmendSlowDownSpeed(float selfSmooth) const { return AmendSlowDownSpeedFinal(smoothValue.FinalValue() * selfSmooth); }
    float AmendAddSpeed(float addSpeed, float selfSmooth) const {
        return AmendAddSpeedFinal(addSpeed, smoothValue.FinalValue() * selfSmooth);
    }

    // The same for one smoothness that stands for both
    static float AmendSlowDownSpeedFinal(float smooth) { return maxSlowDownSpeed / (smooth + 1); }
    static float AmendAddSpeedFinal(float addSpeed, float smooth) { return 10 / (smooth + 10) * addSpeed; }
};

}  // namespace tallivar
