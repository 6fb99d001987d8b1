/*
 * Fades go through `FadeTo` and immediate changes through `JumpTo`. Both ways lead to
 * `OpenComplete` or `CloseComplete` and from there to `EndFade`, which removes the handlers and
 * runs the callback. `currentAction_` holds the single callback that is waiting.
 */
#include "game/spare/ui/components/motion/GraphicFade.h"

#include "engine/ui/drawing/Group.h"
#include "game/presentation/tweens/LookTweeners.h"

namespace tallivar {

void GraphicFade::Describe(Fields<GraphicFade>& f) {
    f("closeA", &GraphicFade::closeA);
    f("openA", &GraphicFade::openA);
    f("isIgnoreRaycast", &GraphicFade::isIgnoreRaycast);
    f("isRaycast", &GraphicFade::isRaycast);
    f("openTime", &GraphicFade::openTime);
    f("closeTime", &GraphicFade::closeTime);
    f("group", &GraphicFade::group);
    // The operations use functions without parameters, because a pointer to `OpenFade` or
    // `CloseFade` would lose the default argument.
    f.Operation("OpenFade", &GraphicFade::OpenByName);
    f.Operation("CloseFade", &GraphicFade::CloseByName);
    f.Operation("OpenNoFade", &GraphicFade::OpenNoFade);
    f.Operation("CloseNoFade", &GraphicFade::CloseNoFade);
}
REGISTER(GraphicFade);

Group& GraphicFade::GetGroup() {
    if (!group) group = GetObject().GetOrAdd<Group>();
    return *group;
}

void GraphicFade::SetBlocks(bool blocks) {
    if (!isIgnoreRaycast) GetGroup().SetBlocks(blocks);
}

void GraphicFade::OpenFadeWithFrom(float from, Callback opened) {
    currentAction_ = std::move(opened);
    GetObject().SetActive(true);
    // The tween is given only a duration and a target, so the starting alpha is set beforehand.
    GetGroup().SetAlpha(from);
    SetBlocks(false);
    FadeTo(openA, openTime, &GraphicFade::OpenComplete);
}

void GraphicFade::OpenFadeWithOutCloseA(Callback opened) { OpenFadeWithFrom(GetGroup().Alpha(), std::move(opened)); }

void GraphicFade::OpenNoFade() {
    GetObject().SetActive(true);
    JumpTo(openA);
    OpenComplete();
}

void GraphicFade::CloseFade(Callback closed) {
    currentAction_ = std::move(closed);
    SetBlocks(false);
    // An inactive object closes at once. Otherwise an interrupted opening would continue when the object is activated.
    FadeTo(closeA, GetObject().IsActive() ? closeTime : 0, &GraphicFade::CloseComplete);
}

void GraphicFade::CloseNoFade() {
    JumpTo(closeA);
    CloseComplete();
}

// Without a duration the tween component raises no event at its end.
void GraphicFade::FadeTo(float alpha, float seconds, void (GraphicFade::*complete)()) {
    TweenAlpha* tweener = TweenAlpha::Begin(GetGroup().GetObject(), seconds, alpha);
    if (seconds <= 0) return (this->*complete)();
    tweener->onFinished.Add(this, complete);
}

void GraphicFade::JumpTo(float alpha) {
    // Drops the callback of an interrupted fade, which `EndFade` would otherwise run.
    currentAction_ = nullptr;
    TweenAlpha::Begin(GetGroup().GetObject(), 0, alpha);
}

void GraphicFade::OpenComplete() {
    SetBlocks(isRaycast);
    EndFade();
}

void GraphicFade::CloseComplete() {
    // Comes before the callback, so that a callback that opens the object again isn't undone.
    GetObject().SetActive(false);
    EndFade();
}

void GraphicFade::EndFade() {
    for (TweenAlpha* tweener : GetGroup().GetObject().GetAll<TweenAlpha>()) tweener->onFinished.RemoveAllOf(this);
    // Cleared before the call, because the callback may start another fade and store a new
    // callback here.
    if (const Callback action = std::exchange(currentAction_, nullptr)) action();
}

}  // namespace tallivar
