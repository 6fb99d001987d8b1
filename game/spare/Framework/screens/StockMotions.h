#pragma once

// The framework's motions. The game's own windows play clips instead.

#include "engine/tween/Tween.h"
#include "game/Framework/screens/BaseUIMotion.h"

namespace tallivar {

class SceneObject;

// A motion that consists of a single tween.
class TweenedUIMotion : public BaseUIMotion {
protected:
    // Creates the motion's tween: with `forward` for opening the screen, otherwise for closing it. If the tween is empty, the motion ends
    // at once.
    virtual Tween Begin(SceneObject& screen, bool forward) = 0;

private:
    void OnPlayHandle(bool forward) final;
    void OnStopHandle() final { tween_.Kill(); }

    Tween tween_;
};

// Fades the screen in or out within half a second. The screen must have a `Group` component, which sets the opacity of everything below it.
class FadeUIMotion : public TweenedUIMotion {
    Tween Begin(SceneObject& screen, bool forward) override;
};

// Lets the screen drop in from above and out at the bottom. If it has a `Group` component, it is also faded.
class FallUIMotion : public TweenedUIMotion {
public:
    explicit FallUIMotion(float seconds) : duration(seconds) {}
    float duration;

private:
    Tween Begin(SceneObject& screen, bool forward) override;
};

// Scales the screen up from nothing, and down again.
class PopUpUIMotion : public TweenedUIMotion {
public:
    explicit PopUpUIMotion(float seconds) : duration(seconds) {}
    float duration;

private:
    Tween Begin(SceneObject& screen, bool forward) override;
};

// Sets "IsOpen" of the screen's state machine, and ends at the next "ANIMATION_END" on the global event centre.
class TestUIMotion : public BaseUIMotion {
    void OnPlayHandle(bool forward) override;
    void OnAnimationEnd();
};

}  // namespace tallivar
