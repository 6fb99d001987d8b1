#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

// Shakes the picture. All shakes add their strengths and move one common wave: with waves of their own, those that come each frame would
// cancel each other out. They run on unscaled time, so a hit-stop still shakes.
class ShakeSource : public Component {
public:
    static constexpr float metresPerVelocity = 0.1f;
    static constexpr float strongest = 0.35f;  // metres, all together

    static void Describe(Fields<ShakeSource>& f);

    // Seconds in which a shake swells, holds and dies down. It keeps those that stood here when it was made.
    float attack = 0, sustain = 0.05f, decay = 0.2f;

    void Shake(Vec3 velocity) const;
    // Sets the sustain so that the whole shake takes that long, if attack and decay leave time for one.
    void ShakeFor(float seconds, Vec3 velocity);
    // The stage is small: the place makes no difference.
    void ShakeAt(Vec3 place, Vec3 velocity) const { Shake(velocity); }

    // How far the camera is off its place just now, in metres to the right and up.
    static Vec2 Displacement();
};

}  // namespace tallivar
