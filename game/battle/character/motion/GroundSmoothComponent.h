#pragma once

#include <string>

#include "engine/core/scene/Component.h"
#include "game/common/Numerics.h"

namespace tallivar {

// The surface of a piece of ground, with its sound, its effects and its friction.
class GroundSmoothComponent final : public Component {
public:
    static constexpr float maxSlowDownSpeed = 1000;  // deceleration in m/s² on ground that isn't slippery at all
    static constexpr float maxFallSpeed = 30;        // maximum speed in m/s for sliding downhill

    static void Describe(Fields<GroundSmoothComponent>& f);

    std::string fxPairID;
    std::string audioMaterialID;
    FloatNumeric smoothValue{5};

    // The deceleration of a character on this ground in m/s², and what the ground leaves of its acceleration `addSpeed`. `selfSmooth` is a
    // factor for the ground's smoothness, which is 0 if nothing slides and 5 by default
    float AmendSlowDownSpeed(float selfSmooth) const { return AmendSlowDownSpeedFinal(smoothValue.FinalValue() * selfSmooth); }
    float AmendAddSpeed(float addSpeed, float selfSmooth) const {
        return AmendAddSpeedFinal(addSpeed, smoothValue.FinalValue() * selfSmooth);
    }

    // The deceleration and acceleration for a smoothness in which those of the ground and the character are already multiplied
    static float AmendSlowDownSpeedFinal(float smooth) { return maxSlowDownSpeed / (smooth + 1); }
    static float AmendAddSpeedFinal(float addSpeed, float smooth) { return 10 / (smooth + 10) * addSpeed; }
};

}  // namespace tallivar
