/*
 * Shakes the corners of a figure's quads each time its mesh is made. Enabling the component is
 * enough to listen for meshes, so the configured `magnitude` already has an effect before `Begin`,
 * which then overwrites it with a rise and fall over several frames. `Over` stops both the
 * listening and that change.
 */
#include "game/spare/presentation/figures/SkeletonMeshTrans.h"

#include "engine/animation/figures/WorldFigure.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/common/Logger.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {

void SkeletonMeshTrans::Describe(Fields<SkeletonMeshTrans>& f) {
    f("centerPoint", &SkeletonMeshTrans::centerPoint);
    f("dirPoint", &SkeletonMeshTrans::dirPoint);
    f("magnitude", &SkeletonMeshTrans::magnitude);
    f.Operation("Begin", &SkeletonMeshTrans::Begin);
    f.Operation("Over", &SkeletonMeshTrans::Over);
}
REGISTER(SkeletonMeshTrans);

void SkeletonMeshTrans::Begin() {
    Listen(true);
    Start(MagnitudeChange(1));
}

void SkeletonMeshTrans::Over() {
    Listen(false);
    StopAllRoutines();
}

void SkeletonMeshTrans::Listen(bool listens) {
    WorldFigure* figure = Get<WorldFigure>();
    if (!figure) return;
    // `OnEnabled` and `Begin` both ask to listen. Removing the handler first keeps it from being
    // added twice, which would move each corner twice per mesh.
    figure->onMeshMade.Remove(this, &SkeletonMeshTrans::Jitter);
    if (listens) return figure->onMeshMade.Add(this, &SkeletonMeshTrans::Jitter);
    if (const Logger* logger = Logger::Instance()) logger->Log("Jitter Effect Disabled.");
}

void SkeletonMeshTrans::Jitter(std::span<Quad> quads) {
    // `Begin` also adds the handler while the component is disabled, and the mesh must stay
    // undistorted then.
    if (!IsActiveAndEnabled()) return;
    const Vec3 along = Normalised(dirPoint - centerPoint);
    for (Quad& quad : quads) {
        // A bone that shows nothing has a quad without an area, which must stay that way.
        if (quad[0].position == quad[2].position) continue;
        for (Vertex& corner : quad) {
            const Vec3 away = Normalised(Vec3(corner.position, 0) - centerPoint);
            // Each corner draws its own factor, from 0.2 to 0.4 for a magnitude of 0.4, so quads
            // change their shape instead of just moving. Where the two directions are opposite
            // they cancel out, and the corner stays in place.
            corner.position += Vec2(along + away) * The<CosmeticRandom>().Range(magnitude / 2, magnitude);
        }
    }
}

Routine SkeletonMeshTrans::MagnitudeChange(float peak) {
    constexpr float rate = 3, justBelowZero = -0.01f;
    // `Lerp` covers a part of the remaining way and would hardly ever arrive at the peak, so 90%
    // of it is enough. With frames of 0.1 s the values are 0.3, 0.51, 0.66 and so on, and the
    // seventh, 0.92, ends the loop.
    for (magnitude = 0; magnitude < 0.9f * peak;) {
        magnitude = Lerp(magnitude, peak, rate * Time::Delta());
        co_await NextFrame();
    }
    while (magnitude > 0) {
        // The target lies below 0 so that the value really crosses it. With a target of 0 it would
        // only come closer, and the loop would go on for very long.
        magnitude = Lerp(magnitude, justBelowZero, rate * Time::Delta());
        co_await NextFrame();
    }
}

}  // namespace tallivar
