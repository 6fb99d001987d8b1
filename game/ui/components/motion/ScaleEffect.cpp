/*
 * Turns pointer events into flags, picks one scale from them and tweens the target to it. `Change`
 * stores a flag and calls `RefreshVisual`, which starts the pulse on an idle object or else plays
 * the rate from `WantedRate`. Both kinds of tween share `tween_`, and the old one is killed before
 * a new one starts. Down, up and click also go on to the parent through `Forward`.
 */
#include "game/ui/components/motion/ScaleEffect.h"

#include "engine/core/fields/Fields.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/controls/Selectable.h"
#include "game/ui/components/press/UIComponent.h"

namespace tallivar {
namespace {

bool TakesPresses(const Component* component) {
    // The marker is checked first, because a marked component such as `PlayAudioOnClick` is a
    // `ClickHandler` too and would otherwise block forwarding.
    if (dynamic_cast<const IScaleEffectPointerPassthrough*>(component)) return false;
    return dynamic_cast<const DownHandler*>(component) || dynamic_cast<const UpHandler*>(component) ||
           dynamic_cast<const ClickHandler*>(component) || dynamic_cast<const UIComponent*>(component) ||
           dynamic_cast<const Selectable*>(component);
}

}  // namespace

void ScaleEffect::Describe(Fields<ScaleEffect>& f) {
    f("fade_Time", &ScaleEffect::fade_Time);
    f("enableEnter", &ScaleEffect::EnableEnter, &ScaleEffect::SetEnableEnter);
    f("enterScale", &ScaleEffect::enterScale);
    f("enableClick", &ScaleEffect::EnableClick, &ScaleEffect::SetEnableClick);
    f("clickScale", &ScaleEffect::clickScale);
    f("enableDrag", &ScaleEffect::EnableDrag, &ScaleEffect::SetEnableDrag);
    f("dragScale", &ScaleEffect::dragScale);
    f("tarTrans", &ScaleEffect::tarTrans_);
    f("forwardPointerEventsToParent", &ScaleEffect::forwardPointerEventsToParent);
    f("enableBreath", &ScaleEffect::EnableBreath, &ScaleEffect::SetEnableBreath);
    f("breathScale", &ScaleEffect::breathScale);
    f("breathDuration", &ScaleEffect::breathDuration);
}
REGISTER(ScaleEffect);

void ScaleEffect::SetTarTrans(SceneObject* target) {
    // The old target gets its original scale back before the switch. Without this, setting the
    // same target again while it is enlarged would make the enlarged scale the original one.
    if (IsActiveAndEnabled()) InstantSetScale(1);
    tarTrans_ = target;
    baseScale_ = TarTrans().LocalScale();
    RefreshVisual();
}

void ScaleEffect::Change(bool& flag, bool on) {
    flag = on;
    RefreshVisual();
}

float ScaleEffect::WantedRate() const {
    // A disabled effect falls through to the next: with dragging disabled, a pressed object that
    // is dragged keeps `clickScale`.
    if (isDragging_ && enableDrag_) return dragScale;
    if (isPointerDown_ && enableClick_) return clickScale;
    return isPointerInside_ && enableEnter_ ? enterScale : 1;
}

void ScaleEffect::RefreshVisual() {
    if (!IsActiveAndEnabled()) return;
    if (IsIdle() && enableBreath_) return StartBreath();
    PlayScale(WantedRate());
}

void ScaleEffect::ResetState() {
    isPointerInside_ = isPointerDown_ = isDragging_ = false;
    InstantSetScale(1);
    if (enableBreath_) RefreshVisual();
}

void ScaleEffect::InstantSetScale(float rate) {
    tween_.Kill();
    TarTrans().SetLocalScale(baseScale_ * rate);
}

// Rates apply to `baseScale_` and not to the current scale, so they don't add up: a base of 2 at
// rate 1.1 goes to 2.2 from wherever it stands.
void ScaleEffect::PlayScale(float rate) {
    tween_.Kill();
    tween_ = Scale(TarTrans(), baseScale_ * rate, fade_Time).Ease(Ease::QuadOut).Unscaled().Target(*this);
}

// Returns to the original scale first. Otherwise the pulse would be around the scale at its start.
void ScaleEffect::StartBreath() {
    if (!Equal(TarTrans().LocalScale(), baseScale_)) {
        PlayScale(1);
        tween_.Then(this, &ScaleEffect::StartBreath);
        return;
    }
    tween_.Kill();
    // One pulse is a way out and a way back, so each takes half the duration: 0.6 seconds of 1.2.
    tween_ = Scale(TarTrans(), baseScale_ * breathScale, breathDuration / 2);
    tween_.Ease(Ease::SineInOut).Loops(Tween::forEver, LoopKind::BackAndForth).Unscaled().Target(*this);
}

void ScaleEffect::OnDown(const PointerEvent& event) {
    Change(isPointerDown_, true);
    Forward(Signal::Down, event);
}

void ScaleEffect::OnUp(const PointerEvent& event) {
    Change(isPointerDown_, false);
    Forward(Signal::Up, event);
}

bool ScaleEffect::ShouldForwardPointerEvents() const {
    // This component handles presses itself and must be left out, or nothing would ever be
    // forwarded.
    const auto keepsThem = [this](const std::unique_ptr<Component>& other) { return other.get() != this && TakesPresses(other.get()); };
    return forwardPointerEventsToParent && std::ranges::none_of(GetObject().Components(), keepsThem);
}

void ScaleEffect::Forward(Signal signal, const PointerEvent& event) const {
    if (ShouldForwardPointerEvents()) SendUpwards(GetObject().Parent(), signal, event);
}

}  // namespace tallivar
