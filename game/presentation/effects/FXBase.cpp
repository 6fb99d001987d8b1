/*
 * Takes an effect through ready, playing and over, so that one object can serve many plays.
 * Release marks it as playing, places it, restarts it and tells the listeners; ReleaseOver tells
 * them of the end, cleans up and raises onDespawn. Restore undoes a play for both, and for Init,
 * without raising an event itself.
 */
#include "game/presentation/effects/FXBase.h"

#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "game/common/Transforms.h"
#include "game/presentation/effects/EffectParts.h"

namespace tallivar {

void FXBase::Describe(Fields<FXBase>& f) {
    f("id", &FXBase::id);
    f("playOnEnable", &FXBase::playOnEnable);
    f("isUIFx", &FXBase::isUIFx);
    f("extraFxList", &FXBase::extraFxList);
    f("rotationFollwer", &FXBase::rotationFollwer);
    f.Operation("ReleaseOver", &FXBase::ReleaseOver);
}

void FXBase::OnCreated() { originScale_ = GetObject().LocalScale(); }

void FXBase::OnEnabled() {
    if (phase_ == Phase::Over) phase_ = Phase::Ready;
    TimeScaleInit();
}

// An effect that is disabled with its parent would never end. The tree must not change inside this hook, so it ends a frame later.
void FXBase::OnDisabled() {
    TimeScaleRemove();
    if (IsPlaying() && EndsByItself()) Call(&FXBase::ReleaseOver, 0);
}

// The last play may not have ended, because a pool can take an effect back without `ReleaseOver`.
void FXBase::Init() {
    if (IsPlaying()) Restore();
    RemovePlayListeners();
    phase_ = Phase::Ready;
}

void FXBase::Release(Vec3 position, Vec3 scale, Quat rotation, std::span<const FXArgument> arguments) {
    if (IsPlaying()) Restore();
    phase_ = Phase::Playing;
    // An object that is already inactive gets no OnDisabled to plan the end. This must follow
    // Restore, which cancels such calls.
    if (!GetObject().IsActive() && EndsByItself()) Call(&FXBase::ReleaseOver, 0);
    OnRelease({position, scale, rotation, arguments});
}

void FXBase::OnRelease(const Request& request) {
    PlaceInWorld(request);
    Begin();
}

void FXBase::PlaceInWorld(const Request& request) {
    SceneObject& object = GetObject();
    SetPosition(object, request.position);
    object.SetRotation(request.rotation);
    // Under a parent scaled by 2, a scale of 1 shows as 2 on a canvas but as 1 in the world.
    isUIFx ? object.SetLocalScale(request.scale) : object.SetScale(request.scale);
}

void FXBase::Begin() {
    if (rotationFollwer) rotationFollwer->enable = true;
    ResetFX();
    onReleaseEnter.Raise(*this);
}

void FXBase::ResetFX() {
    for (const Ref<FXBase>& extra : extraFxList) {
        if (extra) extra->ResetFX();
    }
}

void FXBase::ReleaseOver() {
    // The phase changes before the events, so a listener that calls this again returns here.
    if (std::exchange(phase_, Phase::Over) == Phase::Over) return;
    onReleaseOver.Raise(*this);
    RemovePlayListeners();
    Restore();
    // Comes last, so that the effect is restored and rid of its old listeners before it can be
    // reused.
    onDespawn.Raise();
}

void FXBase::Restore() {
    // A delayed end left from this play would otherwise cut off the next one.
    CancelCalls(&FXBase::ReleaseOver);
    OnReleaseOver();
    if (rotationFollwer) rotationFollwer->enable = false;
    // Until OnCreated has run, originScale_ is 1 and not the template's scale.
    if (IsCreated()) GetObject().SetLocalScale(originScale_);
}

void FXBase::RemovePlayListeners() {
    onReleaseEnter.RemoveAll();
    onReleaseOver.RemoveAll();
}

}  // namespace tallivar
