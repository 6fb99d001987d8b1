#pragma once

// Actions and triggers that play a figure's animations. Each plays on the figure of its own object, unless `skAnim` names another.

#include <string>
#include <vector>

#include "game/Framework/triggers/SimpleState.h"
#include "game/presentation/clips/SkeletonEntity.h"

namespace tallivar {

// What they share: finding the figure, and letting go of it at the end.
template <class Base>
class FigureUser : public Base {
public:
    Ref<SceneObject> skAnim;
    // Null if there is no figure, and then nothing is played.
    Component* SkAnim() const;

    void OnDestroyed() override;
    static void Describe(Fields<FigureUser>& f);
};
extern template class FigureUser<BaseAction>;
extern template class FigureUser<TriggerObject>;

// Loops one animation from the beginning of its state.
class AnimAction : public FigureUser<BaseAction> {
public:
    std::string idleAnim;

    static void Describe(Fields<AnimAction>& f);

protected:
    void OnEnterHandle() override;
};

// Idles, and every few seconds does something: yawns, looks round. It begins with one of those.
class LazyAnimAction : public FigureUser<BaseAction> {
public:
    std::vector<std::string> idleAnims, lazyAnims;
    float randomTimeMin = 3, randomTimeMax = 5;
    // The first animation cuts in without a mix, unless this is set and the state was just unlocked.
    bool keepMixOnEnter = true;

    static void Describe(Fields<LazyAnimAction>& f);

protected:
    void OnEnterHandle() override;
    void OnExitHandle() override { CancelCalls(&LazyAnimAction::PlayLazy); }

private:
    void PlayLazy();
    void PlayIdle();
    void Rest();

    int seed_ = 0;
};

// The base of triggers that play on a figure.
class SKBaseTrigger : public FigureUser<TriggerObject> {
public:
    // False if there is no figure, or it has that animation already. A loop completes with each round.
    bool PlayAnimation(std::string_view animName, bool isLoop, SkeletonEntity::Callback complete = {});
    void UpdateImmediately();
    // Drops what is still to come, and turns it off.
    void ResetState();

    static void Describe(Fields<SKBaseTrigger>& f);

protected:
    void ClearMix();
};

// Plays one animation as it is turned on, and another as it is turned off.
class SKAnimTrigger : public SKBaseTrigger {
public:
    // "Immediately" shows the first pose in the same frame.
    std::string turnOn, turnOff;
    bool turnOnLoop = false, turnOnImmediately = false, turnOffLoop = false, turnOffImmediately = false;
    // It goes off by itself when its animation has completed.
    bool autoTurnOff = false;

    // Before each animation, and when it completes.
    Event<> onHandles, onFinishHandles, offHandles, offFinishHandles;

    static void Describe(Fields<SKAnimTrigger>& f);

protected:
    void TurnOnHandle() override;
    void TurnOffHandle() override;

private:
    void Completed();
};

// Plays one of its animations from the start each time it is turned on.
class RandomAnimTrigger : public SKBaseTrigger {
public:
    std::vector<std::string> animations;
    bool isLoop = false;
    Event<> onHandles, onFinishHandles;

    static void Describe(Fields<RandomAnimTrigger>& f);

protected:
    void TurnOnHandle() override;

private:
    void Completed() { onFinishHandles.Raise(); }
};

}  // namespace tallivar
