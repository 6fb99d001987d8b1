/*
 * Turns pointer notifications into eased movements of an object. The base class drops them while
 * the component is disabled; EasedButtonEffect then reduces hovering and pressing to one choice of
 * pose and replaces the running tween. The subclasses differ only in BeginTween, which applies
 * that pose to position, rotation or scale. All movement is relative to the pose that NoteRest
 * recorded, or ends there, so that pose must be taken before the first tween starts.
 */
#include "game/spare/Framework/widgets/ButtonEffects.h"

#include "engine/core/fields/Fields.h"
#include "engine/tween/ObjectTweens.h"
#include "engine/ui/places/Rect.h"
#include "game/Framework/colliders/ColliderCaster.h"

namespace tallivar {

// An object without a Rect is reached through its collider, which needs the ColliderCaster.
void BaseKeshButtonEffect::OnCreated() {
    if (!Rect::Of(&GetObject())) ColliderCaster::Need();
}

void BaseKeshButtonEffect::OnHover(bool isOver) {
    if (Enabled()) OnHoverHandle(isOver);
}

void BaseKeshButtonEffect::OnPress(bool isPressed, bool isHover) {
    if (Enabled()) OnPressHandle(isPressed, isHover);
}

void BaseKeshButtonEffect::OnUp(const PointerEvent& event) {
    // If the pointer is released elsewhere, the exit was already reported, and the effect must not return to hovering.
    OnPress(false, !event.HasPointer() || (event.entered && event.entered->IsWithin(GetObject())));
}

void EasedButtonEffect::Describe(Fields<EasedButtonEffect>& f) {
    f("tweenTarget", &EasedButtonEffect::tweenTarget);
    f("hover", &EasedButtonEffect::hover);
    f("pressed", &EasedButtonEffect::pressed);
    f("duration", &EasedButtonEffect::duration);
}

// Records the pose once. Both OnStarted and OnPressHandle call it, so a hover that arrives before
// the start still finds a rest pose, and later calls can't mistake a half-finished tween for it.
void EasedButtonEffect::NoteRest() {
    if (rest_) return;
    if (!tweenTarget) tweenTarget = GetObject();
    rest_ = {tweenTarget->LocalPosition(), tweenTarget->LocalRotation(), tweenTarget->LocalScale()};
}

void EasedButtonEffect::OnPressHandle(bool isPressed, bool isHover) {
    NoteRest();
    if (!tweenTarget) return;
    std::optional<Vec3> pose;
    // Pressed wins over hover; with neither, the pose stays empty and BeginTween returns to rest.
    if (isPressed || isHover) pose = isPressed ? pressed : hover;
    // Two tweens would otherwise write to the same target.
    tween_.Kill();
    tween_ = BeginTween(*tweenTarget, *rest_, pose).Ease(Ease::SineInOut);
}

Tween KeshButtonOffset::BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const {
    // With a rest height of 1 and a pressed offset of -0.2, the object goes to 0.8, even if it is
    // between poses now.
    return MoveLocal(target, rest.position + pose.value_or(Vec3(0)), duration);
}
REGISTER(KeshButtonOffset);

Tween KeshButtonRotation::BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const {
    const Quat from = target.LocalRotation(), to = rest.rotation * FromAngles(pose.value_or(Vec3(0)));
    const auto turn = [from, to](SceneObject& turned, float share) { turned.SetLocalRotation(glm::slerp(from, to, share)); };
    // The tween runs a share from 0 to 1. The start is reported as 0 because the turn begins at
    // the rotation captured in `from`.
    const auto notYet = [](const SceneObject&) { return 0.f; };
    return TweenTo(target, notYet, turn, 1, duration);
}
REGISTER(KeshButtonRotation);

void KeshButtonScale::Describe(Fields<KeshButtonScale>& f) {
    f.Base<EasedButtonEffect>();
    f.Operation("SetHover", &KeshButtonScale::SetHover);
    f.Operation("SetPress", &KeshButtonScale::SetPress);
}

Tween KeshButtonScale::BeginTween(SceneObject& target, const LocalPose& rest, std::optional<Vec3> pose) const {
    return Scale(target, pose.value_or(rest.scale), duration);
}
REGISTER(KeshButtonScale);

}  // namespace tallivar
