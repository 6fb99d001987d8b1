#pragma once

// Tweeners for an object's appearance, and for the camera.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Camera;
class Graphic;
class Picture;
class Visual;

// Fades its object. It changes the alpha of the first of these that the object has: a group of any kind, a figure, a graphic of the
// interface, a visual. Without any, the alpha counts as 1.
class TweenAlpha : public TypedTweener<TweenAlpha, float, Overshoot::Stops> {
public:
    TweenAlpha() : TypedTweener(1) {}

    // Get and set the alpha. Subclasses can override them to fade something else
    virtual float Value() const;
    virtual void SetValue(float alpha);

private:
    bool FindTarget() const;

    mutable Ref<Component> target_;
    mutable size_t kind_ = 0;
};

// Colours its object's graphic, or its visual if there is no graphic. A light is disabled while it is black.
class TweenColor : public TypedTweener<TweenColor, Colour, Overshoot::Stops> {
public:
    TweenColor() : TypedTweener(Colour::white) {}

    Colour Value() const;
    void SetValue(Colour colour);

private:
    Neighbour<Graphic> graphic_;
    Neighbour<Visual> visual_;
};

// Changes how far its object's picture is filled, from 0 to 1.
class TweenFill : public TypedTweener<TweenFill, float, Overshoot::Stops> {
public:
    TweenFill() : TypedTweener(1) {}

    float Value() const;
    void SetValue(float fill);

private:
    Neighbour<Picture> picture_;
};

// Changes the field of view of a perspective camera, in degrees.
class TweenFOV : public TypedTweener<TweenFOV, float> {
public:
    TweenFOV() : TypedTweener(45) {}

    float Value() const;
    void SetValue(float fieldOfView);

private:
    Neighbour<Camera> camera_;
};

// Changes the size of an orthographic camera: half the height of its view, in metres.
class TweenOrthoSize : public TypedTweener<TweenOrthoSize, float> {
public:
    TweenOrthoSize() : TypedTweener(1) {}

    float Value() const;
    void SetValue(float halfHeight);

private:
    Neighbour<Camera> camera_;
};

}  // namespace tallivar
