/*
 * Keeps a raw value between 0 and 1 and shows it as a thumb position on a track. Changes go
 * through Set, which stores the clamped value, but moves the thumb and notifies listeners only if
 * the rounded value differs. Before OnStart has run, Set only stores. The slider converts pointer
 * positions to values by way of the track's bounds, the reverse of what ForceUpdate does to place
 * the thumb.
 */
#include "game/spare/Framework/widgets/KeshUIProgressBar.h"

#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/core/time/Time.h"
#include "game/Framework/colliders/FlatCollider.h"
#include "game/Framework/colliders/Picking.h"
#include "game/Framework/widgets/PointerRelays.h"
#include "game/common/Numbers.h"
#include "game/common/ScreenPoints.h"
#include "game/spare/Framework/widgets/Raising.h"

namespace tallivar {
namespace {

constexpr double secondsBetweenSteps = 0.3;

}  // namespace

void KeshUIProgressBar::Describe(Fields<KeshUIProgressBar>& f) {
    f("numberOfSteps", &KeshUIProgressBar::numberOfSteps);
    f("thumb", &KeshUIProgressBar::thumb);
    f("fillDirection", &KeshUIProgressBar::fillDirection);
    f("background", &KeshUIProgressBar::background);
    f("currentValue", &KeshUIProgressBar::currentValue_);
    f("onChange", &KeshUIProgressBar::onChange);
    f.Operation("SetValue", &KeshUIProgressBar::SetValue);
    f.Operation("SetCurrentStep", &KeshUIProgressBar::SetCurrentStep);
}
REGISTER(KeshUIProgressBar);

KeshUIProgressBar* KeshUIProgressBar::Current() { return Raising<KeshUIProgressBar>::Current(); }

void KeshUIProgressBar::OnStart() {
    Upgrade();
    currentValue_ = Clamp01(currentValue_);
    // Skipped if this bar starts while a listener of another bar is running.
    if (!Current()) Raising<KeshUIProgressBar>::Raise(*this, onChange);
    ForceUpdate();
}

float KeshUIProgressBar::Value() const {
    // With 5 steps, 0.6 becomes step 2 (0.6 * 4 = 2.4) and is shown as 0.5.
    return numberOfSteps < 2 ? currentValue_ : GetValueByStep(GetStepByValue(numberOfSteps, currentValue_), numberOfSteps);
}

void KeshUIProgressBar::Set(float value, bool notify) {
    // Taken before the new value is stored, to detect a visible change. With 5 steps, going from
    // 0.5 to 0.6 is stored, but moves nothing and raises no event.
    const float shown = Value();
    currentValue_ = Clamp01(value);
    if (!isStarted || Value() == shown) return;
    ForceUpdate();
    if (notify && IsActiveAndEnabled() && !onChange.AllWritten().empty()) Raising<KeshUIProgressBar>::Raise(*this, onChange);
}

void KeshUIProgressBar::SetCurrentStep(int step) {
    if (numberOfSteps < 2) return Log::Error("numberOfSteps为0，无法通过step设置value");  // the bar has no steps
    // A step beyond the range ends at 0 or 1, because Set clamps the value.
    SetValue(GetValueByStep(step, numberOfSteps));
}

void KeshUIProgressBar::OnPan(Vec2 delta) {
    float nudge = delta[Along()];
    if (numberOfSteps > 1) {
        if (Time::Now() < nextPanTime_) return;
        nextPanTime_ = Time::Now() + secondsBetweenSteps;
        nudge = Sign(nudge) * StepPercent();
    }
    if (Enabled()) SetValue(currentValue_ + (IsInverted() ? -nudge : nudge));
}

FlatBox* KeshUIProgressBar::CurrentCollider() {
    FlatBox* track = background ? background->Get<FlatBox>() : nullptr;
    if (track) track->SetEnabled(false);
    return track;
}

Area KeshUIProgressBar::GetLocalBound() {
    const FlatBox* track = CurrentCollider();
    if (!track) return {};
    // The bounds are in the thumb's space: the box's offset counts from the background's position
    // if the thumb is a sibling, and from the origin if it is a child. With position 1, offset 0
    // and size 4, the track spans -1 to 3.
    const Vec2 middle = (IsOwnBackground() ? Vec2() : Vec2(background->LocalPosition())) + track->offset;
    return {middle - track->size / 2.f, middle + track->size / 2.f};
}

float KeshUIProgressBar::LocalToValue(Vec2 localPos) {
    if (!CurrentCollider()) return Value();
    // On a track from -1 to 3, position 2 gives 0.75, or 0.25 if the bar is inverted. Clamping is
    // left to Set.
    const float share = GetLocalBound().ShareAt(localPos)[Along()];
    return IsInverted() ? 1 - share : share;
}

float KeshUIProgressBar::ScreenToValue(Vec2 screenPos) {
    if (!background) return Value();
    const Vec3 place = ScreenToWorldPos(screenPos, FindCameraForLayer(GetObject().Layer()));
    // A sibling of the background is placed in the parent's space; without a parent, that is the
    // world.
    const SceneObject* space = IsOwnBackground() ? background.Get() : background->Parent();
    return LocalToValue(space ? space->ToLocal(place) : place);
}

void KeshUIProgressBar::ForceUpdate() {
    if (!CurrentCollider() || !thumb) return;
    Vec3 place = thumb->LocalPosition();
    // Only the coordinate along the track changes, so the thumb keeps its place across it and its
    // depth.
    place[Along()] = GetLocalBound().At(Vec2(IsInverted() ? 1 - Value() : Value()))[Along()];
    thumb->SetLocalPosition(place);
}

void KeshUISlider::Describe(Fields<KeshUISlider>& f) {
    f.Base<KeshUIProgressBar>();
    f("controlEnable", &KeshUISlider::controlEnable);
    f("onPress", &KeshUISlider::onPress);
    f("onRelease", &KeshUISlider::onRelease);
    f("onDragStart", &KeshUISlider::onDragStart);
    f("onDragEnd", &KeshUISlider::onDragEnd);
    f.Operation("ExcutePressEvent", &KeshUISlider::ExcutePressEvent);
    f.Operation("ExcuteReleaseEvent", &KeshUISlider::ExcuteReleaseEvent);
    f.Operation("ExcuteDragStartEvent", &KeshUISlider::ExcuteDragStartEvent);
    f.Operation("ExcuteDragEndEvent", &KeshUISlider::ExcuteDragEndEvent);
}
REGISTER(KeshUISlider);

void KeshUISlider::OnStart() {
    KeshUIProgressBar::OnStart();
    ListenTo(GetObject());
    if (thumb && AnyColliderOf(*thumb)) ListenTo(*thumb);
}

void KeshUISlider::ListenTo(SceneObject& part) {
    UIEventListener& pointers = UIEventListener::Get(part);
    pointers.onPressDown.Add(this, &KeshUISlider::Press);
    pointers.onDrag.Add(this, &KeshUISlider::Slide);
    pointers.onPressUp.Add(this, &KeshUISlider::Release);
    pointers.onDragEnd.Add(this, &KeshUISlider::EndSlide);
}

void KeshUISlider::Press(SceneObject& part, const PointerEvent& event) {
    if (!controlEnable) return;
    if (thumb == &part) {
        // Grabbing the thumb must not move it. At value 0.5, a press at 0.47 gives a grip of 0.03,
        // and sliding to 0.6 then sets 0.63.
        grip_ = Value() - ScreenToValue(event.position);
    } else {
        SetValue(ScreenToValue(event.position));
    }
    onPress.Raise();
}

void KeshUISlider::Slide(SceneObject& part, const PointerEvent& event) {
    if (!controlEnable) return;
    SetValue(ScreenToValue(event.position) + (thumb == &part ? grip_ : 0));
    onDragStart.Raise();
}

void KeshUISlider::Release(SceneObject& part, const PointerEvent& event) {
    if (!controlEnable) return;
    // The thumb already has its value from Slide; setting the bare position here would drop the
    // grip and make it jump.
    if (thumb != &part) SetValue(ScreenToValue(event.position));
    onDragFinished.Raise();
    onRelease.Raise();
}

void KeshUISlider::EndSlide() {
    if (controlEnable) onDragEnd.Raise();
}

bool KeshUISlider::IsColliderEnabled() const {
    const Component* collider = AnyColliderOf(GetObject());
    return collider && collider->Enabled();
}

void KeshUISlider::OnPan(Vec2 delta) {
    if (Enabled() && IsColliderEnabled() && controlEnable) KeshUIProgressBar::OnPan(delta);
}

}  // namespace tallivar
