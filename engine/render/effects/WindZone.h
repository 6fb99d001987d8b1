#pragma once

#include "engine/core/Math.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

template <class T>
class Fields;

// A wind that blows everywhere along its object's forward axis. `Particles` take a share of it.
class WindZone final : public Component {
public:
    static void Describe(Fields<WindZone>& f);
    // The sum of all that are enabled.
    static Vec3 Acceleration();

    float strength = 0;  // m/s²

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace tallivar
