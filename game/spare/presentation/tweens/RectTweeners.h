#pragma once

// Tweeners for a rectangle's size delta, and for scrollbars.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Scrollbar;

// Changes both sides of the size delta. TweenWidth and TweenHeight change only one.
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

// A scrollbar's value. It has no start value: each step covers the given fraction of the remaining way.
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
