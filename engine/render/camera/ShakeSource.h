#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Shakes the camera. The strengths of all shakes are added and move one common wave, because separate waves would cancel each other out.
// They run on unscaled time, so a hit-stop shakes too.
class ShakeSource : public Component {
public:
    static constexpr float metresPerVelocity = 0.1f;
    static constexpr float strongest = 0.35f;  // metres, for all shakes together

    static void Describe(Fields<ShakeSource>& f);

    // The durations in seconds of a shake's phases. A shake keeps the values that were set when it began.
    float attack = 0, sustain = 0.05f, decay = 0.2f;

    void Shake(Vec3 velocity) const;
    // Sets the sustain time so that the whole shake takes this long. Attack and decay stay as they are.
    void ShakeFor(float seconds, Vec3 velocity);
    // The position is ignored, because rooms are small.
    void ShakeAt(Vec3 place, Vec3 velocity) const { Shake(velocity); }

    // The camera's current displacement in metres, to the right and up.
    static Vec2 Displacement();
};

}  // namespace tallivar
