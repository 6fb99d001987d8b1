/*
 * Updates tweens in the passes Step, Frame and Late, and kills them by target. Ended tweens stay
 * in all_ until the end of a Frame pass, so references to them outlive the listeners that end
 * them.
 */
#include "engine/tween/RunningTweens.h"

#include "engine/core/Log.h"
#include "engine/core/time/Frame.h"
#include "engine/core/time/Time.h"

namespace tallivar {

void RunningTweens::Advance(TweenPass pass) {
    const long frame = Time::Frame();
    // The count is taken before the loop, so tweens that listeners create wait for a later pass.
    // An index stays usable when the vector grows.
    for (size_t i = 0, count = all_.size(); i < count; ++i) {
        Tweening& tween = *all_[i];
        if (!tween.RunsIn(pass, frame)) continue;
        const bool wentWell = Guarded("A tween", [&] { tween.Advance(tween.unscaled ? Time::UnscaledDelta() : Time::Delta()); });
        if (!wentWell) tween.Kill();
    }
    if (pass != TweenPass::Frame) return;

    // A separate loop before erasing, because a killed sequence may end members that stand before
    // it.
    for (const auto& tween : all_) {
        if (!tween->IsAlive()) tween->Kill();  // A sequence kills its members too.
    }
    std::erase_if(all_, [](const auto& tween) { return !tween->IsAlive(); });
}

int RunningTweens::KillAllOf(const Object& target, bool complete) {
    int killed = 0;
    for (size_t i = 0, count = all_.size(); i < count; ++i) {
        Tweening& tween = *all_[i];
        if (!tween.IsAlive() || !tween.HasTarget(target)) continue;
        Tween(tween).Kill(complete);
        ++killed;
    }
    return killed;
}

int KillTweens(const Object& target, bool complete) { return The<RunningTweens>().KillAllOf(target, complete); }

FILL_PLACE(StepTweens, [] { The<RunningTweens>().Advance(TweenPass::Step); });
FILL_PLACE(Tweens, [] { The<RunningTweens>().Advance(TweenPass::Frame); });
FILL_PLACE(LateTweens, [] { The<RunningTweens>().Advance(TweenPass::Late); });

}  // namespace tallivar
