#pragma once

#include <span>

#include "engine/core/scene/Component.h"
#include "engine/core/time/Routine.h"
#include "engine/render/Vertex.h"

namespace tallivar {

template <class T>
class Fields;

// Distorts the figure on this object: each corner of its mesh moves away from a centre and along a direction.
class SkeletonMeshTrans : public Component {
public:
    // The centre and direction of the distortion, in metres from the feet. The direction leads from the first point to the second
    Vec3 centerPoint{0, 1, 0}, dirPoint{0, 1, 0};
    float magnitude = 0.5f;

    // Increases the distortion from 0 and decreases it again.
    void Begin();
    void Over();

    void OnEnabled() override { Listen(true); }
    void OnDisabled() override { Listen(false); }
    static void Describe(Fields<SkeletonMeshTrans>& f);

private:
    void Listen(bool listens);
    void Jitter(std::span<Quad> quads);
    Routine MagnitudeChange(float peak);
};

}  // namespace tallivar
