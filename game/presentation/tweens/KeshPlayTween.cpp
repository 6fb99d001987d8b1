/*
 * Plays a group of tweeners as one and acts on their common end. `Play` activates the target if
 * allowed, gathers the group and starts it through `PlayOne`, which counts in `active_` and
 * listens for the finish. The end is then noticed in two separate ways: `OnFinished` counts
 * `active_` down to raise the event, while `OnFrame` polls `played_` to decide whether to
 * deactivate the target.
 */
#include "game/presentation/tweens/KeshPlayTween.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

void KeshPlayTween::Describe(Fields<KeshPlayTween>& f) {
    f("tweenTarget", &KeshPlayTween::tweenTarget);
    f("tweenGroup", &KeshPlayTween::tweenGroup);
    f("includeChildren", &KeshPlayTween::includeChildren);
    f("playDirection", &KeshPlayTween::playDirection);
    f("onActivation", &KeshPlayTween::onActivation);
    f("ifDisabledOnPlay", &KeshPlayTween::ifDisabledOnPlay);
    f("disableWhenFinished", &KeshPlayTween::disableWhenFinished);
    f("onFinished", &KeshPlayTween::onFinished);
    f.Operation("PlayForward", &KeshPlayTween::PlayForward);
    f.Operation("PlayReverse", &KeshPlayTween::PlayReverse);
    f.Operation("Toggle", &KeshPlayTween::Toggle);
    f.Operation("SetUpFactor", &KeshPlayTween::SetUpFactor);
    f.Operation("SetupToBeginning", &KeshPlayTween::SetupToBeginning);
    f.Operation("SetupToEnd", &KeshPlayTween::SetupToEnd);
}
REGISTER(KeshPlayTween);

std::vector<KeshTweener*> KeshPlayTween::GetGroupTweeners() const {
    std::vector<KeshTweener*> tweeners = includeChildren ? TweenTarget().AllInChildren<KeshTweener>() : TweenTarget().GetAll<KeshTweener>();
    std::erase_if(tweeners, [this](const KeshTweener* tweener) { return tweener->tweenGroup != tweenGroup; });
    return tweeners;
}

void KeshPlayTween::Play(bool forward) {
    // Reset even if the play is then refused: a tweener left from an earlier play takes the count
    // from 0 to -1, which raises nothing.
    active_ = 0;
    SceneObject& target = TweenTarget();
    if (!target.IsActive()) {
        if (ifDisabledOnPlay == EnableCondition::DoNothing) return;
        target.SetActive(true);
    }

    const std::vector<KeshTweener*> tweeners = GetGroupTweeners();
    played_.assign(tweeners.begin(), tweeners.end());
    awaitsEnd_ = !tweeners.empty();
    // An empty group has no end to wait for, so the target is deactivated at once and `onFinished`
    // isn't raised.
    if (tweeners.empty() && disableWhenFinished != DisableCondition::DoNotDisable) target.SetActive(false);
    // With `Reverse` the comparison flips the direction: `PlayForward` gives true != true, so the
    // tweeners play backwards.
    for (KeshTweener* tweener : tweeners) PlayOne(*tweener, forward != (playDirection == KeshTweener::Direction::Reverse));
}

// The listener stays on the tweener, which may later finish for another player. So only the step from 1 to 0 counts.
void KeshPlayTween::PlayOne(KeshTweener& tweener, bool forward) {
    ++active_;
    tweener.onFinished.Add(this, &KeshPlayTween::OnFinished, true);
    if (playDirection == KeshTweener::Direction::Toggle) return tweener.Toggle();
    // `Enabled()` must be read before `Play`, which enables the tweener, or `RestartIfNotPlaying`
    // would never restart.
    const bool restarts =
        onActivation == ResetOnPlay::RestartTween || (onActivation == ResetOnPlay::RestartIfNotPlaying && !tweener.Enabled());
    tweener.Play(forward, restarts);
}

void KeshPlayTween::OnFinished() {
    if (--active_ == 0) onFinished.Execute();
}

void KeshPlayTween::OnFrame() {
    if (!awaitsEnd_ || disableWhenFinished == DisableCondition::DoNotDisable) return;
    const bool forward = disableWhenFinished == DisableCondition::DisableAfterForward;
    bool allEndedThatWay = true;
    // One tweener that is still enabled postpones the decision to a later frame. With
    // `DisableAfterForward`, two that ended forwards deactivate the target, but one forwards and
    // one backwards leave it active. Being disabled is the test, so `Stop` counts as an end, too.
    for (const Ref<KeshTweener>& tweener : played_) {
        if (!tweener) continue;
        if (tweener->Enabled()) return;
        allEndedThatWay &= tweener->IsForward() == forward;
    }
    awaitsEnd_ = false;
    if (allEndedThatWay) TweenTarget().SetActive(false);
}

void KeshPlayTween::Toggle() {
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->Toggle();
}

void KeshPlayTween::Stop(bool resetToBeginning) {
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->Stop(resetToBeginning);
}

void KeshPlayTween::SetUpFactor(float factor) {
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->SetUpFactor(factor);
}

void KeshPlayTween::SetupToBeginning() {
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->SetupToBeginning();
}

void KeshPlayTween::SetupToEnd() {
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->SetupToEnd();
}

void KeshPlayTween::SetTweenDelay(float delay) {
    // A tweener copies its delay at its first step after a start, so one already under way isn't
    // affected.
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->delay = delay;
}

void KeshPlayTween::AddTweenDelay(float delay) {
    for (KeshTweener* tweener : GetGroupTweeners()) tweener->delay += delay;
}

}  // namespace tallivar
