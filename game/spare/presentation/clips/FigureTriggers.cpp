/*
 * Finds a figure and plays animations on it through `SkeletonAnimControl`, when a state is entered
 * or a trigger is switched. What follows is driven by callbacks at the end of an animation: a lazy
 * one leads to an idle one and a timer for the next, and a trigger raises its finish event and may
 * switch itself off. Requests go by the figure, so several users of one figure share its
 * `SkeletonEntity` and its mix time.
 */
#include "game/spare/presentation/clips/FigureTriggers.h"

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/Lists.h"
#include "game/common/RandomValues.h"
#include "game/spare/presentation/clips/SkeletonAnimControl.h"

namespace tallivar {
namespace {

// The figure may exist longer than the object that waits for its animation.
template <class T>
SkeletonEntity::Callback WhileItLives(T* listener, void (T::*operation)()) {
    // The reference is tested when the callback runs, not when it is made, so a callback that
    // comes too late does nothing.
    return [living = Ref(listener), operation] {
        if (living) std::invoke(operation, *living);
    };
}

}  // namespace

template <class Base>
void FigureUser<Base>::Describe(Fields<FigureUser>& f) {
    f.template Base<Base>();
    f("skAnim", &FigureUser::skAnim);
}

// Takes the first `TrackedPuppet` among the carrier's components, but returns it as a plain
// `Component`, which is the key that `SkeletonAnimControl` expects.
template <class Base>
Component* FigureUser<Base>::SkAnim() const {
    const SceneObject& carrier = skAnim ? *skAnim : this->GetObject();
    const auto isFigure = [](const std::unique_ptr<Component>& component) { return dynamic_cast<TrackedPuppet*>(component.get()); };
    const auto figure = std::ranges::find_if(carrier.Components(), isFigure);
    return figure == carrier.Components().end() ? nullptr : figure->get();
}

template <class Base>
void FigureUser<Base>::OnDestroyed() {
    // This removes the entity for other users of the same figure too. Their next request creates a
    // new one.
    SkeletonAnimControl::Remove(SkAnim());
}

// The bodies of the template are only in this file, so another base needs its own line here and in
// the header.
template class FigureUser<BaseAction>;
template class FigureUser<TriggerObject>;

void AnimAction::Describe(Fields<AnimAction>& f) {
    f.Base<FigureUser>();
    f("idleAnim", &AnimAction::idleAnim);
}
REGISTER(AnimAction);

void AnimAction::OnEnterHandle() { SkeletonAnimControl::PlayAnimation(SkAnim(), idleAnim, true); }

void LazyAnimAction::Describe(Fields<LazyAnimAction>& f) {
    f.Base<FigureUser>();
    f("idleAnims", &LazyAnimAction::idleAnims);
    f("lazyAnims", &LazyAnimAction::lazyAnims);
    f("randomTimeMin", &LazyAnimAction::randomTimeMin);
    f("randomTimeMax", &LazyAnimAction::randomTimeMax);
    f("keepMixOnEnter", &LazyAnimAction::keepMixOnEnter);
}
REGISTER(LazyAnimAction);

void LazyAnimAction::OnEnterHandle() {
    if (lazyAnims.empty()) return PlayIdle();
    // Each entry into the state draws a new seed. `PlayLazy` raises it before it picks, and
    // `PlayIdle` uses it unchanged, so both picks vary from round to round.
    seed_ = Range(1, 10);
    if (EnterProperty().justUnlock && keepMixOnEnter) return PlayLazy();

    Component* figure = SkAnim();
    const float mix = SkeletonAnimControl::GetDefaultMix(figure);
    // The mix time is 0 only for this first change, which makes it a hard cut. A mix of 0.2 is
    // saved, set to 0, and is 0.2 again for the later changes. The update must come before it is
    // restored, so that the new pose is applied without blending.
    SkeletonAnimControl::SetDefaultMix(figure, 0);
    PlayLazy();
    SkeletonAnimControl::UpdateAnimationImmediately(figure);
    SkeletonAnimControl::SetDefaultMix(figure, mix);
}

void LazyAnimAction::PlayLazy() {
    SkeletonAnimControl::PlayAnimation(SkAnim(), GetRandomValueFromList(lazyAnims, ++seed_), false,
                                       WhileItLives(this, &LazyAnimAction::Rest));
}

void LazyAnimAction::PlayIdle() {
    if (!idleAnims.empty()) SkeletonAnimControl::PlayAnimation(SkAnim(), GetRandomValueFromList(idleAnims, seed_), true);
}

// Runs when a lazy animation has ended. The idle animation follows even if the state has been left
// meanwhile, but the next lazy one is only scheduled while the state is active.
void LazyAnimAction::Rest() {
    PlayIdle();
    if (!IsEnter()) return;
    // Keeps at most one call pending. With the default times, the next lazy animation starts 3 to
    // 5 seconds after the last one ended.
    CancelCalls(&LazyAnimAction::PlayLazy);
    Call(&LazyAnimAction::PlayLazy, Range(randomTimeMin, randomTimeMax));
}

void SKBaseTrigger::Describe(Fields<SKBaseTrigger>& f) {
    f.Base<FigureUser>();
    f.Operation("ResetState", &SKBaseTrigger::ResetState);
    f.Operation("UpdateImmediately", &SKBaseTrigger::UpdateImmediately);
}

bool SKBaseTrigger::PlayAnimation(std::string_view animName, bool isLoop, SkeletonEntity::Callback complete) {
    return SkeletonAnimControl::PlayAnimation(SkAnim(), animName, isLoop, std::move(complete));
}

void SKBaseTrigger::UpdateImmediately() { SkeletonAnimControl::UpdateAnimationImmediately(SkAnim()); }

void SKBaseTrigger::ClearMix() { SkeletonAnimControl::ClearTracks(SkAnim()); }

void SKBaseTrigger::ResetState() {
    // Comes first, so that anything scheduled by switching off isn't cancelled with the rest.
    DeleteInvokes();
    TurnOff();
}

void SKAnimTrigger::Describe(Fields<SKAnimTrigger>& f) {
    f.Base<SKBaseTrigger>();
    f("turnOn", &SKAnimTrigger::turnOn);
    f("turnOnLoop", &SKAnimTrigger::turnOnLoop);
    f("turnOnImmediately", &SKAnimTrigger::turnOnImmediately);
    f("turnOff", &SKAnimTrigger::turnOff);
    f("turnOffLoop", &SKAnimTrigger::turnOffLoop);
    f("turnOffImmediately", &SKAnimTrigger::turnOffImmediately);
    f("autoTurnOff", &SKAnimTrigger::autoTurnOff);
    f("onHandles", &SKAnimTrigger::onHandles);
    f("onFinishHandles", &SKAnimTrigger::onFinishHandles);
    f("offHandles", &SKAnimTrigger::offHandles);
    f("offFinishHandles", &SKAnimTrigger::offFinishHandles);
}
REGISTER(SKAnimTrigger);

void SKAnimTrigger::TurnOnHandle() {
    onHandles.Raise();
    PlayAnimation(turnOn, turnOnLoop, WhileItLives(this, &SKAnimTrigger::Completed));
    // Must follow the request, because it applies the pose of the animation that was just started.
    if (turnOnImmediately) UpdateImmediately();
}

void SKAnimTrigger::TurnOffHandle() {
    offHandles.Raise();
    PlayAnimation(turnOff, turnOffLoop, WhileItLives(this, &SKAnimTrigger::Completed));
    if (turnOffImmediately) UpdateImmediately();
}

// Both animations end here, and the trigger's present state decides which event is raised, not the
// animation that ended. With `autoTurnOff`, the end of the first raises `onFinishHandles` and
// switches off, and the end of the second then raises `offFinishHandles`. With `turnOnLoop` alone,
// `onFinishHandles` is raised after each round.
void SKAnimTrigger::Completed() {
    if (!IsTurnOn()) return offFinishHandles.Raise();
    onFinishHandles.Raise();
    if (autoTurnOff) TurnOff();
}

void RandomAnimTrigger::Describe(Fields<RandomAnimTrigger>& f) {
    f.Base<SKBaseTrigger>();
    f("animations", &RandomAnimTrigger::animations);
    f("isLoop", &RandomAnimTrigger::isLoop);
    f("onHandles", &RandomAnimTrigger::onHandles);
    f("onFinishHandles", &RandomAnimTrigger::onFinishHandles);
}
REGISTER(RandomAnimTrigger);

void RandomAnimTrigger::TurnOnHandle() {
    onHandles.Raise();
    // Without animations, `onHandles` has been raised but `onFinishHandles` doesn't follow.
    if (animations.empty()) return;
    // Cleared first, because the figure ignores a request for the animation that it already has.
    PlayAnimation("", false);
    PlayAnimation(GetRandom(animations), isLoop, WhileItLives(this, &RandomAnimTrigger::Completed));
}

}  // namespace tallivar
