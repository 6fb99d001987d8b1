#pragma once

// Tweeners of how an object looks, and of the camera that looks at it.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Camera;
class Graphic;
class Picture;
class Visual;

// Fades the first of these that its object has: a group of any kind, a figure, a graphic of the interface, a visual. With none the alpha
// is 1.
class TweenAlpha : public TypedTweener<TweenAlpha, float, Overshoot::Stops> {
public:
    TweenAlpha() : TypedTweener(1) {}

    // A subclass may fade something else
    virtual float Value() const;
    virtual void SetValue(float alpha);

private:
    bool FindTarget() const;

    mutable Ref<Component> target_;
    mutable size_t kind_ = 0;
};

// Colours its object's graphic or, without one, its visual. A light is off while it is black.
class TweenColor : public TypedTweener<TweenColor, Colour, Overshoot::Stops> {
public:
    TweenColor() : TypedTweener(Colour::white) {}

    Colour Value() const;
    void SetValue(Colour colour);

private:
    Neighbour<Graphic> graphic_;
    Neighbour<Visual> visual_;
};

// How much of its object's picture is filled.
class TweenFill : public TypedTweener<TweenFill, float, Overshoot::Stops> {
public:
    TweenFill() : TypedTweener(1) {}

    float Value() const;
    void SetValue(float fill);

private:
    Neighbour<Picture> picture_;
};

// The zoom of a camera with perspective, in degrees.
class TweenFOV : public TypedTweener<TweenFOV, float> {
public:
    TweenFOV() : TypedTweener(45) {}

    float Value() const;
    void SetValue(float fieldOfView);

private:
    Neighbour<Camera> camera_;
};

// The zoom of a camera without: half the height of what it sees, in metres.
class TweenOrthoSize : public TypedTweener<TweenOrthoSize, float> {
public:
    TweenOrthoSize() : TypedTweener(1) {}

    float Value() const;
    void SetValue(float halfHeight);

private:
    Neighbour<Camera> camera_;
};

}  // namespace tallivar
