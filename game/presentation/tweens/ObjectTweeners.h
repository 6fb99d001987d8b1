#pragma once

// Tweeners for an object's position, rotation and size.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

// Uses the local position by default.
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

// Local angles in degrees.
class TweenRotation : public TypedTweener<TweenRotation, Vec3, Overshoot::Stops> {
public:
    TweenRotation() : TypedTweener(Vec3(0)) {}

    // Takes the shortest way, instead of interpolating the angles.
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

// The local scale.
class TweenScale : public TypedTweener<TweenScale, Vec3> {
public:
    TweenScale() : TypedTweener(Vec3(1)) {}

    Vec3 Value() const { return GetObject().LocalScale(); }
    void SetValue(Vec3 scale) { GetObject().SetLocalScale(scale); }
};

// Moves to the position, rotation and scale of another object, which may move meanwhile.
class TweenTransform : public KeshTweener {
public:
    // Without the first one it starts at its current transform.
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
    // The default is its own object.
    Ref<SceneObject> target;
    // The two handles are offsets from the start and from the end.
    Vec3 start{0}, middle1{0}, middle2{0}, end{0};
    bool worldSpace = false;

    static void Describe(Fields<TweenBezier>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;
};

}  // namespace tallivar
