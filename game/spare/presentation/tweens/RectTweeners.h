#pragma once

// Tweeners for the size of rectangles, and for scrollbars. They change a rectangle's size delta, which is its whole size unless it is
// stretched between its anchors.

#include "game/presentation/tweens/TypedTweener.h"

namespace tallivar {

class Scrollbar;

// Changes the width and the height of a rectangle, or rather its size delta: by how much it is larger than the area between its anchors.
// TweenWidth and TweenHeight change only one of the two.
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

// Moves a scrollbar to `toValue`, without a start value: in each frame it covers a fraction of the remaining way, which is the tween's
// progress.
class TweenScrollbar : public KeshTweener {
public:
    float toValue = 0;

    static void Describe(Fields<TweenScrollbar>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;

    Neighbour<Scrollbar> scrollbar_;
};

// Changes the length of a scrollbar's handle.
class TweenScrollbarSize : public KeshTweener {
public:
    float fromSize = 0, toSize = 0;

    static void Describe(Fields<TweenScrollbarSize>& f);

private:
    void OnUpdate(float factor, bool isFinished) override;

    Neighbour<Scrollbar> scrollbar_;
};

}  // namespace tallivar
