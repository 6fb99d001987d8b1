#pragma once

// The motions that come with the framework. The game's own windows play clips instead.

#include "engine/tween/Tween.h"
#include "game/Framework/screens/BaseUIMotion.h"

namespace tallivar {

class SceneObject;

// A motion that is one tween, and ends with it.
class TweenedUIMotion : public BaseUIMotion {
protected:
    // No tween ends the motion at once.
    virtual Tween Begin(SceneObject& screen, bool forward) = 0;

private:
    void OnPlayHandle(bool forward) final;
    void OnStopHandle() final { tween_.Kill(); }

    Tween tween_;
};

// Fades the screen's group in and out, in half a second.
class FadeUIMotion : public TweenedUIMotion {
    Tween Begin(SceneObject& screen, bool forward) override;
};

// The screen falls in from above and out below, and fades meanwhile if it has a group.
class FallUIMotion : public TweenedUIMotion {
public:
    explicit FallUIMotion(float seconds) : duration(seconds) {}
    float duration;

private:
    Tween Begin(SceneObject& screen, bool forward) override;
};

// The screen springs out of nothing, and shrinks back into it.
class PopUpUIMotion : public TweenedUIMotion {
public:
    explicit PopUpUIMotion(float seconds) : duration(seconds) {}
    float duration;

private:
    Tween Begin(SceneObject& screen, bool forward) override;
};

// Sets "IsOpen" of the screen's state machine, and ends at the next "ANIMATION_END" on the global centre.
class TestUIMotion : public BaseUIMotion {
    void OnPlayHandle(bool forward) override;
    void OnAnimationEnd();
};

}  // namespace tallivar
