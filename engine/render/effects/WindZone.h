#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// A wind that blows everywhere in the direction of its object's forward axis. It affects `Particles`.
class WindZone final : public Component {
public:
    static void Describe(Fields<WindZone>& f);
    // The sum of all enabled winds, as an acceleration in m/s².
    static Vec3 Acceleration();

    float strength = 0;  // m/s²

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
