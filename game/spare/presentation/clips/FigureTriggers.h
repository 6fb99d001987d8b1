#pragma once

// Actions and triggers that play animations of a figure. The default is the figure on their own object; `skAnim` can name another.

#include <string>
#include <vector>

#include "game/spare/Framework/triggers/SimpleState.h"
#include "game/spare/presentation/clips/SkeletonEntity.h"

namespace tallivar {

// The common base, which finds the figure. When it is destroyed, it removes the `SkeletonEntity` with which it controlled the figure.
template <class Base>
class FigureUser : public Base {
public:
    Ref<SceneObject> skAnim;
    // The figure, or null if there is none. Nothing is played then.
    Component* SkAnim() const;

    void OnDestroyed() override;
    static void Describe(Fields<FigureUser>& f);
};
extern template class FigureUser<BaseAction>;
extern template class FigureUser<TriggerObject>;

// Repeats an animation while its state is active.
class AnimAction : public FigureUser<BaseAction> {
public:
    std::string idleAnim;

    static void Describe(Fields<AnimAction>& f);

protected:
    void OnEnterHandle() override;
};

// Plays an idle animation, and every few seconds another one, such as yawning or looking around. It begins with one of those.
class LazyAnimAction : public FigureUser<BaseAction> {
public:
    std::vector<std::string> idleAnims, lazyAnims;
    float randomTimeMin = 3, randomTimeMax = 5;
    // Whether the first animation is blended in, if `KeshStateMachine::ChangeState` was called with `justUnlock`. Otherwise it never is.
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

// Base of triggers that play an animation.
class SKBaseTrigger : public FigureUser<TriggerObject> {
public:
    // Returns false if there is no figure, or if that animation is already playing. For a loop, the callback runs after each round.
    bool PlayAnimation(std::string_view animName, bool isLoop, SkeletonEntity::Callback complete = {});
    void UpdateImmediately();
    // Cancels pending animations and switches the trigger off.
    void ResetState();

    static void Describe(Fields<SKBaseTrigger>& f);

protected:
    void ClearMix();
};

// Plays one animation when it is switched on, and another when it is switched off.
class SKAnimTrigger : public SKBaseTrigger {
public:
    // The two animations and how they are played. With "immediately", the first pose is visible in the same frame.
    std::string turnOn, turnOff;
    bool turnOnLoop = false, turnOnImmediately = false, turnOffLoop = false, turnOffImmediately = false;
    // Whether the trigger switches off by itself when its animation is complete.
    bool autoTurnOff = false;

    // Raised before and after the animation for switching on, then before and after the one for switching off.
    Event<> onHandles, onFinishHandles, offHandles, offFinishHandles;

    static void Describe(Fields<SKAnimTrigger>& f);

protected:
    void TurnOnHandle() override;
    void TurnOffHandle() override;

private:
    void Completed();
};

// Plays a random one of its animations each time it is switched on.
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
