#pragma once

// Tweeners for an object's position, rotation and size.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

// Moves its object. The positions are relative to the parent, or in the world if `worldSpace` is set.
class TweenPosition : public TypedTweener<TweenPosition, Vec3> {
public:
    TweenPosition() : TypedTweener(Vec3(0)) {}

    bool worldSpace = false;

    Vec3 Value() const { return worldSpace ? GetObject().Position() : GetObject().LocalPosition(); }
    void SetValue(Vec3 position) { worldSpace ? GetObject().SetPosition(position) : GetObject().SetLocalPosition(position); }

    using TypedTweener::Begin;
    static TweenPosition* Begin(SceneObject& object, float duration, Vec3 position, bool worldSpace);
    static void Describe(Fields<TweenPosition>& f);
};

// Rotates its object. The angles are in degrees and relative to the parent.
class TweenRotation : public TypedTweener<TweenRotation, Vec3, Overshoot::Stops> {
public:
    TweenRotation() : TypedTweener(Vec3(0)) {}

    // Whether the object turns the shortest way. If not, each of the three angles is interpolated by itself.
    bool quaternionLerp = false;

    Vec3 Value() const { return GetObject().LocalAngles(); }
    void SetValue(Vec3 angles) { GetObject().SetLocalAngles(angles); }

    using TypedTweener::Begin;
    static TweenRotation* Begin(SceneObject& object, float duration, Quat rotation) { return Begin(object, duration, ToAngles(rotation)); }
    static TweenRotation* Begin(SceneObject& object, float duration, Quat from, Quat to);
    static TweenRotation* Begin(SceneObject& object, float duration, Vec3 from, Vec3 to);
    static void Describe(Fields<TweenRotation>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;
};

// Changes its object's scale, relative to the parent.
class TweenScale : public TypedTweener<TweenScale, Vec3> {
public:
    TweenScale() : TypedTweener(Vec3(1)) {}

    Vec3 Value() const { return GetObject().LocalScale(); }
    void SetValue(Vec3 scale) { GetObject().SetLocalScale(scale); }
};

// Moves to the position, rotation and scale of another object, which may move meanwhile.
class TweenTransform : public KeshTweener {
public:
    // The objects to move between. Without `from`, the movement starts where the object is.
    Ref<SceneObject> from, to;
    bool parentWhenFinished = false;

    static TweenTransform* Begin(SceneObject& object, float duration, SceneObject* to) { return Begin(object, duration, nullptr, to); }
    static TweenTransform* Begin(SceneObject& object, float duration, SceneObject* from, SceneObject* to);
    static void Describe(Fields<TweenTransform>& f);

private:
    struct Stand {
        Vec3 position;
        Quat rotation;
        Vec3 scale;
    };

    static Stand StandOf(const SceneObject& object) { return {object.Position(), object.Rotation(), object.LocalScale()}; }
    void OnUpdate(float factor, bool isFinished) override;
    void OnResetHandle() override { start_.reset(); }

    std::optional<Stand> start_;
};

// Moves an object along a curve.
class TweenBezier : public KeshTweener {
public:
    // The object to move. If none is set, it is the tweener's own.
    Ref<SceneObject> target;
    // The curve's ends and its two handles. The ends are relative to the moved object's parent, or in the world if `worldSpace` is set.
    // `middle1` is an offset from the start, `middle2` one from the end.
    Vec3 start{0}, middle1{0}, middle2{0}, end{0};
    bool worldSpace = false;

    static void Describe(Fields<TweenBezier>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace tallivar
