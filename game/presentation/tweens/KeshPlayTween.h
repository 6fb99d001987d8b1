#pragma once

#include <vector>

#include "game/presentation/tweens/KeshTweener.h"

namespace tallivar {

enum class ResetOnPlay { ContinueFromCurrent, RestartTween, RestartIfNotPlaying };
ENUM_NAMES(ResetOnPlay, ContinueFromCurrent, RestartTween, RestartIfNotPlaying);
enum class EnableCondition { DoNothing, EnableThenPlay };
ENUM_NAMES(EnableCondition, DoNothing, EnableThenPlay);
enum class DisableCondition { DisableAfterReverse = -1, DoNotDisable, DisableAfterForward };
ENUM_NAMES(DisableCondition, DisableAfterReverse, DoNotDisable, DisableAfterForward);

// Plays all tweeners of a group on an object as one animation. It can activate the object before and deactivate it afterwards.
class KeshPlayTween : public BaseObject {
public:
    // Which tweeners to play: those of `tweenGroup` on the target. If no target is set, it is this component's own object
    Ref<SceneObject> tweenTarget;
    int tweenGroup = 0;
    bool includeChildren = false;
    SceneObject& TweenTarget() const { return tweenTarget ? *tweenTarget : GetObject(); }
    std::vector<KeshTweener*> GetGroupTweeners() const;

    // How to play the tweeners
    KeshTweener::Direction playDirection = KeshTweener::Direction::Forward;
    ResetOnPlay onActivation = ResetOnPlay::ContinueFromCurrent;
    EnableCondition ifDisabledOnPlay = EnableCondition::DoNothing;
    DisableCondition disableWhenFinished = DisableCondition::DoNotDisable;

    // Raised once for each play, when all tweeners that were started have finished.
    EventDelegates onFinished;

    void Play(bool forward);
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }

    // Call the function with the same name on each tweener in the group
    void Toggle();
    void Stop(bool resetToBeginning = false);
    void SetUpFactor(float factor);
    void SetupToBeginning();
    void SetupToEnd();
    void SetTweenDelay(float delay);
    void AddTweenDelay(float delay);

    void OnFrame() override;
    static void Describe(Fields<KeshPlayTween>& f);

private:
    void PlayOne(KeshTweener& tweener, bool forward);
    void OnFinished();

    std::vector<Ref<KeshTweener>> played_;
    int active_ = 0;
    bool awaitsEnd_ = false;
};

}  // namespace tallivar
