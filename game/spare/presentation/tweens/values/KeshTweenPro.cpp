/*
 * Computes the offsets for punches and shakes, and applies one operation to the tweens of an
 * object. The offsets are relative to the start and the last one is zero, so the value returns to
 * where it began. The control functions go through `GetValidTweeners`, which picks tweeners by the
 * group that `To` gives them.
 */
#include "game/spare/presentation/tweens/values/KeshTweenPro.h"

#include "game/common/geometry/Angles.h"
#include "game/presentation/CosmeticRandom.h"

namespace tallivar {
namespace {

// Limits each axis to the length that the whole offset would have with that axis's strength.
Vec3 LimitedByAxis(Vec3 offset, Vec3 strength) {
    for (int axis = 0; axis < 3; ++axis) offset[axis] = ClampLength(offset, std::abs(strength[axis]))[axis];
    return offset;
}

}  // namespace

// Alternates between the direction and its opposite while the strength falls evenly. With
// `vibrato` 4 and `elasticity` 0.5 the factors are 1, -0.375, 0.5 and 0. There are at least two
// offsets, so one swing comes before the final zero.
TweenOffsets KeshTweenPro::Punch(Vec3 direction, int vibrato, float elasticity) {
    TweenOffsets offsets(std::max(vibrato, 2), Vec3(0));
    for (size_t i = 0; i + 1 < offsets.size(); ++i) {
        const float left = 1 - static_cast<float>(i) / static_cast<float>(offsets.size());
        offsets[i] = direction * left * (i % 2 == 1 ? -Clamp01(elasticity) : 1);
    }
    return offsets;
}

TweenOffsets KeshTweenPro::Shake(Vec3 strength, const Rattle& rattle) {
    CosmeticRandom& dice = The<CosmeticRandom>();
    const auto jitter = [&] { return dice.Range(-rattle.randomness, rattle.randomness); };
    const float magnitude = rattle.vectorBased ? glm::length(strength) : strength.x;

    TweenOffsets offsets(std::max(rattle.vibrato, 2), Vec3(0));
    float angle = dice.Range(0.f, 360.f);
    for (size_t i = 0; i + 1 < offsets.size(); ++i) {
        // Half a turn, give or take the deviation: with `randomness` 90 the next offset points 90
        // to 270 degrees away from the last.
        if (i > 0) angle += jitter() - 180;
        const float left = rattle.fadeOut ? 1 - static_cast<float>(i) / static_cast<float>(offsets.size()) : 1;
        Vec3& offset = offsets[i];
        offset = Vector3FromAngle(angle, magnitude * left);
        if (rattle.vectorBased || !rattle.ignoreZAxis) offset = AngleAxis(jitter(), {0, 1, 0}) * offset;
        if (rattle.vectorBased) offset = LimitedByAxis(offset, strength * left);
    }
    return offsets;
}

std::vector<KeshTweener*> KeshTweenPro::GetValidTweeners(const SceneObject& target) {
    std::vector<KeshTweener*> tweeners = target.GetAll<KeshTweener>();
    std::erase_if(tweeners, [](const KeshTweener* tweener) { return tweener->tweenGroup != Default_Tween_Group; });
    return tweeners;
}

void KeshTweenPro::OnAll(const SceneObject& target, void (KeshTweener::*operation)()) {
    for (KeshTweener* tweener : GetValidTweeners(target)) (tweener->*operation)();
}

void KeshTweenPro::Stop(const SceneObject& target, bool resetToBeginning) {
    for (KeshTweener* tweener : GetValidTweeners(target)) tweener->Stop(resetToBeginning);
}

void KeshTweenPro::Goto(const SceneObject& target, float factor) {
    for (KeshTweener* tweener : GetValidTweeners(target)) tweener->SetUpFactor(factor);
}

}  // namespace tallivar
