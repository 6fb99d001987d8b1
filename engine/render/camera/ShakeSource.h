#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Shakes the camera. The strengths of all shakes are added and move one common wave, because separate waves would cancel each other out.
// They run on unscaled time, so a hit-stop shakes too.
class ShakeSource : public Component {
public:
    static constexpr float metresPerVelocity = 0.1f;
    static constexpr float strongest = 0.35f;  // the largest displacement in metres, for all shakes together

    static void Describe(Fields<ShakeSource>& f);

    // The durations in seconds of a shake's phases. A shake keeps the values that were set when it began.
    float attack = 0, sustain = 0.05f, decay = 0.2f;

    void Shake(Vec3 velocity) const;
    // Shakes the camera for this many seconds in all. For that the sustain time is changed, while attack and decay stay as they are.
    void ShakeFor(float seconds, Vec3 velocity);
    // Shakes the camera. The place of the cause makes no difference, because rooms are small.
    void ShakeAt(Vec3 place, Vec3 velocity) const { Shake(velocity); }

    // The camera's current displacement in metres, to the right and up.
    static Vec2 Displacement();
};

}  // namespace tallivar
