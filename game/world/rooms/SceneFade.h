#pragma once

#include <vector>

#include "engine/core/curves/Curve.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class KeshTweener;

// Brings the objects of a set on stage, or takes them off, each with a tween of its own. Its kinds, for templates: SceneFadeAlpha,
// SceneFadePos, SceneFadeRotate, SceneFadeScale and SceneFadeBlend.
class SceneFadeBase : public Component {
public:
    static void Describe(Fields<SceneFadeBase>& f);

    std::vector<Ref<SceneObject>> transArr;  // in the order of playing

    // When each begins: after the total delay and a step, which is the interval or a random part of it. In turns the steps add up
    float totalDelay = 0;
    float interval = 0.3f;
    bool isFixedTime = false;
    bool isTurnPlay = false;

    // How each moves
    float tweenTime = 1;
    bool ignoreTimeScale = false;
    Curve curve = Curve::Linear();

    // Once: makes the tweens, and puts the objects where those begin.
    void Init();
    // Answers when the last object begins to move.
    float Play(bool in = true);

protected:
    virtual KeshTweener* GetFadeEgoTweener(SceneObject& object) const = 0;

private:
    std::vector<Ref<KeshTweener>> tweeners_;
    bool isInit_ = false;
};

}  // namespace tallivar
