#pragma once

#include <limits>
#include <vector>

#include "game/spare/presentation/tweens/values/TweenerCore.h"

namespace tallivar {

// Starts tweens of any value on behalf of an object, and controls all tweens of an object at once. The first value is written in the next
// update, not inside the call.
//
//     KeshTweenPro::To(lamp, 0.5f, 0.f, 1.f, [=](float glow) { ... }, TweenClassType::intensity)->SetEasyType(EaseMethod::easeOutQuad);
class KeshTweenPro {
public:
    static constexpr int Default_Tween_Group = std::numeric_limits<int>::min();

    // Starts a tween between two values. The end is a value of the same type or, for a 3-vector, `TweenOffsets` or a `BezierEnd`.
    template <class Value, class End>
    static TweenerCore<Value, End>* To(SceneObject& target, float duration, Value from, End to,
                                       typename TweenerCore<Value, End>::Setter setter, TweenClassType classType) {
        auto* tweener = TweenerCore<Value, End>::Begin(target, duration, classType);
        tweener->tweenGroup = Default_Tween_Group;
        tweener->startValue = from;
        tweener->endValue = std::move(to);
        tweener->setter = std::move(setter);
        return tweener;
    }

    // Offsets that return to the start, `vibrato` in all. A punch swings along one direction, and backwards according to its elasticity
    static TweenOffsets Punch(Vec3 direction, int vibrato = 10, float elasticity = 1);
    // A shake jumps roughly to the opposite side each time, with a random deviation of up to `randomness` degrees.
    struct Rattle {
        int vibrato = 10;
        float randomness = 90;
        bool ignoreZAxis = true;
        bool vectorBased = true;  // whether `strength` has a value for each axis; otherwise its x is used for all
        bool fadeOut = true;
    };
    static TweenOffsets Shake(Vec3 strength, const Rattle& rattle);

    // Control all tweens of an object that were started by `To`. `GetValidTweeners` returns them
    static std::vector<KeshTweener*> GetValidTweeners(const SceneObject& target);
    static void Kill(const SceneObject& target) { OnAll(target, &KeshTweener::Kill); }
    static void Flip(const SceneObject& target) { OnAll(target, &KeshTweener::Toggle); }
    static void Play(const SceneObject& target) { OnAll(target, &KeshTweener::Play); }
    static void Restart(const SceneObject& target) { OnAll(target, &KeshTweener::Replay); }
    static void TogglePlay(const SceneObject& target) { OnAll(target, &KeshTweener::TogglePlay); }
    static void Pause(const SceneObject& target) { OnAll(target, &KeshTweener::Pause); }
    static void UnPause(const SceneObject& target) { OnAll(target, &KeshTweener::UnPause); }
    static void TogglePause(const SceneObject& target) { OnAll(target, &KeshTweener::TogglePause); }
    static void Stop(const SceneObject& target, bool resetToBeginning = false);
    static void Goto(const SceneObject& target, float factor);

private:
    static void OnAll(const SceneObject& target, void (KeshTweener::*operation)());
};

}  // namespace tallivar
