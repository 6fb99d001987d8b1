#pragma once

#include <vector>

#include "engine/core/curves/Curve.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class KeshTweener;

// Shows or hides a set of objects, each with a tween of its own. Its kinds, for templates: SceneFadeAlpha, SceneFadePos, SceneFadeRotate,
// SceneFadeScale and SceneFadeBlend.
class SceneFadeBase : public Component {
public:
    static void Describe(Fields<SceneFadeBase>& f);

    std::vector<Ref<SceneObject>> transArr;  // the objects that are shown or hidden; with `isTurnPlay` they start in this order

    // The start times. Each object starts after the total delay and a step: the interval, or a random part of it if `isFixedTime` is off.
    // With `isTurnPlay` the steps add up
    float totalDelay = 0;
    float interval = 0.3f;
    bool isFixedTime = false;
    bool isTurnPlay = false;

    // The tween of each object
    float tweenTime = 1;
    bool ignoreTimeScale = false;
    Curve curve = Curve::Linear();

    // Creates the tweens and moves the objects to their start values. Does nothing when called again.
    void Init();
    // Shows the objects, or hides them if `in` is false. Returns the seconds until the tween of the last one in `transArr` starts.
    float Play(bool in = true);

protected:
    virtual KeshTweener* GetFadeEgoTweener(SceneObject& object) const = 0;

private:
    std::vector<Ref<KeshTweener>> tweeners_;
    bool isInit_ = false;
};

}  // namespace tallivar
