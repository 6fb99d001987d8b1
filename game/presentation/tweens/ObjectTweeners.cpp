/*
 * Moves, turns and reparents objects. The `Begin` functions take a tweener from `Recycled`, fill
 * in its ends and let it run; the `OnUpdate` functions here place the object for an eased factor.
 * That factor may overshoot 0 to 1: positions and scales follow it, while spherical interpolation
 * of rotations gets it clamped.
 */
#include "game/presentation/tweens/ObjectTweeners.h"

namespace tallivar {

void TweenPosition::Describe(Fields<TweenPosition>& f) {
    f.Base<TypedTweener>();
    f("worldSpace", &TweenPosition::worldSpace);
}
REGISTER(TweenPosition);

TweenPosition* TweenPosition::Begin(SceneObject& object, float duration, Vec3 position, bool worldSpace) {
    TweenPosition* tweener = Recycled<TweenPosition>(object, duration);
    // Set before `Value()` is called, so that the start is read with the new setting in place.
    tweener->worldSpace = worldSpace;
    return tweener->Running(tweener->Value(), position);
}

void TweenRotation::Describe(Fields<TweenRotation>& f) {
    f.Base<TypedTweener>();
    f("quaternionLerp", &TweenRotation::quaternionLerp);
}
REGISTER(TweenRotation);

TweenRotation* TweenRotation::Begin(SceneObject& object, float duration, Quat from, Quat to) {
    // `from` and `to` are kept as angles, and `OnUpdate` converts them back if it interpolates
    // quaternions.
    return Begin(object, duration, ToAngles(from), ToAngles(to));
}

TweenRotation* TweenRotation::Begin(SceneObject& object, float duration, Vec3 from, Vec3 to) {
    return Recycled<TweenRotation>(object, duration)->Running(from, to);
}

void TweenRotation::OnUpdate(float factor, bool isFinished) {
    if (!quaternionLerp) return TypedTweener::OnUpdate(factor, isFinished);
    // `slerp` takes the shorter way: from 0 to three quarters of a turn about one axis, it goes a
    // quarter turn the other way.
    GetObject().SetLocalRotation(glm::slerp(FromAngles(from), FromAngles(to), Clamp01(factor)));
}

REGISTER(TweenScale);

void TweenTransform::Describe(Fields<TweenTransform>& f) {
    f.Base<KeshTweener>();
    f("from", &TweenTransform::from);
    f("to", &TweenTransform::to);
    f("parentWhenFinished", &TweenTransform::parentWhenFinished);
}
REGISTER(TweenTransform);

TweenTransform* TweenTransform::Begin(SceneObject& object, float duration, SceneObject* from, SceneObject* to) {
    TweenTransform* tweener = Recycled<TweenTransform>(object, duration);
    tweener->from = from;
    tweener->to = to;
    // Must come after `from` and `to` are set, because it may apply the end at once.
    tweener->EndIfInstant();
    return tweener;
}

void TweenTransform::OnUpdate(float factor, bool isFinished) {
    if (!to) return;
    SceneObject& object = GetObject();
    // Remembered once. Read anew at each update, the start would move along with the object and
    // distort the easing.
    if (!start_) start_ = StandOf(object);
    // The ends are read at each update, so the object follows a `to` that is itself moving.
    const Stand start = from ? StandOf(*from) : *start_, end = StandOf(*to);
    object.SetPosition(LerpUnclamped(start.position, end.position, factor));
    object.SetRotation(glm::slerp(start.rotation, end.rotation, Clamp01(factor)));
    object.SetLocalScale(LerpUnclamped(start.scale, end.scale, factor));
    // `SetUpFactor` passes false for `isFinished`, so setting the progress to 1 by hand doesn't
    // change the parent.
    if (isFinished && parentWhenFinished) object.SetParent(to.Get());
}

void TweenBezier::Describe(Fields<TweenBezier>& f) {
    f.Base<KeshTweener>();
    f("target", &TweenBezier::target);
    f("start", &TweenBezier::start);
    f("middle1", &TweenBezier::middle1);
    f("middle2", &TweenBezier::middle2);
    f("end", &TweenBezier::end);
    f("worldSpace", &TweenBezier::worldSpace);
}
REGISTER(TweenBezier);

void TweenBezier::OnUpdate(float factor, bool) {
    SceneObject& carried = target ? *target : GetObject();
    // `middle1` and `middle2` are offsets from the two ends, so moving `start` takes its control
    // point along.
    const Vec3 point = KeshTweenMath::GetFromBezierFactor(start, middle1, middle2, end, factor);
    worldSpace ? carried.SetPosition(point) : carried.SetLocalPosition(point);
}

}  // namespace tallivar
