/*
 * Eases an object towards a target frame by frame and snaps onto it once it is close enough.
 * `Begin` reuses or adds the spring and enables it; `OnFrame` then moves the object until it
 * arrives.
 */
#include "game/spare/presentation/tweens/SpringPosition.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/common/geometry/Vectors.h"

namespace tallivar {

void SpringPosition::Describe(Fields<SpringPosition>& f) {
    f("target", &SpringPosition::target);
    f("strength", &SpringPosition::strength);
    f("worldSpace", &SpringPosition::worldSpace);
    f("ignoreTimeScale", &SpringPosition::ignoreTimeScale);
}
REGISTER(SpringPosition);

SpringPosition* SpringPosition::Begin(SceneObject& object, Vec3 position, float strength) {
    SpringPosition& spring = object.GetOrAdd<SpringPosition>();
    spring.target = position;
    spring.strength = strength;
    spring.onFinished = nullptr;
    spring.SetEnabled(true);
    return &spring;
}

void SpringPosition::OnFrame() {
    SceneObject& object = GetObject();
    const Vec3 before = worldSpace ? object.Position() : object.LocalPosition();
    // Derived once per run from the starting distance: 10 units away in local space gives 100 *
    // 1e-5 = 0.001, so about 0.03 units from the target counts as arrived.
    if (threshold_ == 0) threshold_ = SquaredLength(target - before) * (worldSpace ? 1e-3f : 1e-5f);

    Vec3 position = SpringLerp(before, target, strength, ignoreTimeScale ? Time::UnscaledDelta() : Time::Delta());
    const bool isThere = SquaredLength(target - position) <= threshold_;
    if (isThere) position = target;
    worldSpace ? object.SetPosition(position) : object.SetLocalPosition(position);
    if (!isThere) return;

    // Disabled first, because the callback may start the next movement.
    SetEnabled(false);
    // Called through a copy, because a `Begin` inside the callback clears `onFinished` while it
    // runs.
    if (const std::function<void()> finished = onFinished) finished();
}

}  // namespace tallivar
