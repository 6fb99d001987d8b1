/*
 * Builds one tweener per object on first use and replays them with staggered start times. `Init`
 * asks the derived class for each tweener, gives it the shared settings and stops it; `Play` then
 * works out a delay for each and replays it in the wanted direction. The derived classes differ
 * only in the property they animate and its two end values. Those values are taken when the
 * tweener is made, so later changes to the fields or to an object's placement don't reach it.
 */
#include "game/spare/world/rooms/SceneFade.h"

#include "engine/core/Random.h"
#include "engine/core/The.h"
#include "game/presentation/tweens/LookTweeners.h"
#include "game/presentation/tweens/ObjectTweeners.h"

namespace tallivar {

void SceneFadeBase::Describe(Fields<SceneFadeBase>& f) {
    f("transArr", &SceneFadeBase::transArr);
    f("totalDelay", &SceneFadeBase::totalDelay);
    f("interval", &SceneFadeBase::interval);
    f("isFixedTime", &SceneFadeBase::isFixedTime);
    f("isTurnPlay", &SceneFadeBase::isTurnPlay);
    f("tweenTime", &SceneFadeBase::tweenTime);
    f("ignoreTimeScale", &SceneFadeBase::ignoreTimeScale);
    f("curve", &SceneFadeBase::curve);
}

void SceneFadeBase::Init() {
    // The flag is set before the loop, so a second call returns at once. Objects added to
    // `transArr` afterwards get no tweener.
    if (std::exchange(isInit_, true)) return;
    for (const Ref<SceneObject>& object : transArr) {
        if (!object) continue;
        KeshTweener* const tweener = GetFadeEgoTweener(*object);
        tweener->ignoreTimeScale = ignoreTimeScale;
        tweener->animationCurve = curve;
        // `Between` has already begun the tween. It is stopped only after its settings are in
        // place, and then waits for `Play`.
        tweener->Stop(true);
        tweeners_.emplace_back(tweener);
    }
}

float SceneFadeBase::Play(bool in) {
    Init();
    float delay = totalDelay;
    for (const Ref<KeshTweener>& tweener : tweeners_) {
        if (!tweener) continue;
        const float step = isFixedTime ? interval : The<Random>().Range(0.f, interval);
        // With a total delay of 1 and a fixed interval of 0.3, three objects start at 1.3, 1.6 and
        // 1.9 in turn play, but all at 1.3 without it. A skipped tweener adds no step.
        delay = (isTurnPlay ? delay : totalDelay) + step;
        tweener->delay = delay;
        tweener->Replay(in);
    }
    // Without any tweener this is just the total delay. The tween's own duration isn't included.
    return delay;
}

namespace {

template <class Tweener, class Value>
Tweener* Between(SceneObject& object, float seconds, const Value& from, const Value& to) {
    Tweener* const tweener = Tweener::Begin(object, seconds, to);
    tweener->from = from;
    return tweener;
}

class SceneFadeAlpha final : public SceneFadeBase {
public:
    static void Describe(Fields<SceneFadeAlpha>& f) {
        f.Base<SceneFadeBase>();
        f("fromAlpha", &SceneFadeAlpha::fromAlpha);
        f("tarAlpha", &SceneFadeAlpha::tarAlpha);
    }

    float fromAlpha = 0, tarAlpha = 1;

private:
    KeshTweener* GetFadeEgoTweener(SceneObject& object) const override {
        return Between<TweenAlpha>(object, tweenTime, fromAlpha, tarAlpha);
    }
};
REGISTER(SceneFadeAlpha);

class SceneFadePos final : public SceneFadeBase {
public:
    static void Describe(Fields<SceneFadePos>& f) {
        f.Base<SceneFadeBase>();
        f("posOffset", &SceneFadePos::posOffset);
    }

    Vec3 posOffset;

private:
    KeshTweener* GetFadeEgoTweener(SceneObject& object) const override {
        // The object's placed position is the end value, read before the tween begins. An object
        // at x = 5 with an offset of -2 moves from 3 to 5.
        return Between<TweenPosition>(object, tweenTime, object.LocalPosition() + posOffset, object.LocalPosition());
    }
};
REGISTER(SceneFadePos);

class SceneFadeRotate : public SceneFadeBase {
public:
    static void Describe(Fields<SceneFadeRotate>& f) {
        f.Base<SceneFadeBase>();
        f("rotateOffset", &SceneFadeRotate::rotateOffset);
    }

    Vec3 rotateOffset;

private:
    KeshTweener* GetFadeEgoTweener(SceneObject& object) const override {
        return Between<TweenRotation>(object, tweenTime, object.LocalAngles() + rotateOffset, object.LocalAngles());
    }
};
REGISTER(SceneFadeRotate);

// Only rotates, despite its name.
class SceneFadeBlend final : public SceneFadeRotate {};
REGISTER(SceneFadeBlend);

class SceneFadeScale final : public SceneFadeBase {
public:
    static void Describe(Fields<SceneFadeScale>& f) {
        f.Base<SceneFadeBase>();
        f("fadeScale", &SceneFadeScale::fadeScale);
    }

    Vec3 fadeScale;

private:
    KeshTweener* GetFadeEgoTweener(SceneObject& object) const override {
        // Unlike the offsets for position and rotation, `fadeScale` is itself the start value and
        // isn't combined with the object's scale.
        return Between<TweenScale>(object, tweenTime, fadeScale, object.LocalScale());
    }
};
REGISTER(SceneFadeScale);

}  // namespace
}  // namespace tallivar
