/*
 * Drives an effect by the entry on track 0 of its figure. `ResetFX` rewinds that entry and listens
 * for the completion of tracks, and `CheckAnimOver` then ends the effect if the entry is one that
 * doesn't loop. The requested speed is kept in `speed_`, apart from the time scale, so that it can
 * be applied again when either of them changes.
 */
#include "game/spare/presentation/effects/SkeletonFX.h"

#include "engine/animation/figures/Figure.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"
#include "engine/render/MeshVisual.h"

namespace tallivar {
namespace {

constexpr ValueName rimColour = "_RimColor";

}  // namespace

void SkeletonFX::Describe(Fields<SkeletonFX>& f) {
    f.Base<FXBase>();
    f("skeleton", &SkeletonFX::skeleton);
    f.Operation("CheckAnimOver", &SkeletonFX::CheckAnimOver);
}
REGISTER(SkeletonFX);

void SkeletonFX::OnCreated() {
    FXBase::OnCreated();
    if (!skeleton) skeleton = GetObject().InChildren<Figure>(Inactive::Too);
}

void SkeletonFX::OnEnabled() {
    FXBase::OnEnabled();
    if (playOnEnable) ResetFX();
}

TrackEntry* SkeletonFX::CurrentEntry() const { return skeleton ? skeleton->GetTracks().Current(0) : nullptr; }

bool SkeletonFX::EndsByItself() const {
    const TrackEntry* entry = CurrentEntry();
    return entry && !entry->Loop();
}

void SkeletonFX::ResetFX() {
    TrackEntry* entry = CurrentEntry();
    if (!entry) return;

    Tracks& tracks = skeleton->GetTracks();
    // Removed before the rewind, so that `Update` can't end the effect through `CheckAnimOver`,
    // and so that repeated resets don't add the handler twice.
    tracks.onComplete.RemoveAllOf(this);
    if (entry->Time() > 0) {
        entry->SetTime(0);
        skeleton->Update(0);
    }
    tracks.onComplete.Add(this, &SkeletonFX::CheckAnimOver);
    ControlSpeed(speed_);
    FXBase::ResetFX();
}

void SkeletonFX::CheckAnimOver() {
    // The entry can be used without a check here, because `EndsByItself` is false if there is
    // none.
    if (EndsByItself() && CurrentEntry()->IsComplete()) ReleaseOver();
}

void SkeletonFX::OnReleaseOver() {
    // The tracks keep their time scale until `ControlSpeed` is called again, which `ResetFX` does.
    speed_ = 1;
    if (!skeleton) return;
    for (const Ref<MeshVisual>& visual : skeleton->Visuals()) {
        if (visual) visual->Clear(rimColour);
    }
}

void SkeletonFX::ControlColor(Colour colour) {
    if (!skeleton) return;
    for (const Ref<MeshVisual>& visual : skeleton->Visuals()) {
        if (visual) visual->Set(rimColour, colour);
    }
}

void SkeletonFX::ControlSpeed(float speed) {
    speed_ = speed;
    // A speed of 2 at a rate of 0.5 gives 1. `speed_` stays 2, so a later change of the rate
    // doesn't build on the product.
    if (skeleton) skeleton->GetTracks().timeScale = speed * TimeScaleRate();
}

void SkeletonFX::SetTimeScale(std::optional<float> scale, int priority) {
    FXBase::SetTimeScale(scale, priority);
    ControlSpeed(speed_);
}

}  // namespace tallivar
