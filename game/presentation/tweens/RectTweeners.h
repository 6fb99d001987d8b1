#pragma once

// Tweeners of a rectangle's size delta, and of scrollbars.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Scrollbar;

// Both sides at once; the next two move one and leave the other.
class TweenSize : public TypedTweener<TweenSize, Vec2> {
public:
    TweenSize() : TypedTweener(Vec2(0)) {}

    Vec2 Value() const;
    void SetValue(Vec2 size);
};

class TweenWidth : public TypedTweener<TweenWidth, float> {
public:
    TweenWidth() : TypedTweener(100) {}

    float Value() const;
    void SetValue(float width);
};

class TweenHeight : public TypedTweener<TweenHeight, float> {
public:
    TweenHeight() : TypedTweener(100) {}

    float Value() const;
    void SetValue(float height);
};

// A scrollbar's value. It has no start: each step covers the factor's share of the way that is left.
class TweenScrollbar : public KeshTweener {
public:
    float toValue = 0;

    static void Describe(Fields<TweenScrollbar>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;

    Neighbour<Scrollbar> scrollbar_;
};

// The length of a scrollbar's handle.
class TweenScrollbarSize : public KeshTweener {
public:
    float fromSize = 0, toSize = 0;

    static void Describe(Fields<TweenScrollbarSize>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;

    Neighbour<Scrollbar> scrollbar_;
};

}  // namespace tallivar
