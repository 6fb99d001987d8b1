/*
 * Connects a puppet to its tracks: Update lets them write the pose and then stands the figure in
 * it. Until the figure is ready, the animation is only a stored name, which OnBuilt plays.
 */
#include "engine/animation/figures/TrackedPuppet.h"

#include "engine/core/fields/Fields.h"

namespace tallivar {

Tracks& TrackedPuppet::GetTracks() {
    Prepare();
    return tracks_;
}

std::string_view TrackedPuppet::Animation() const {
    if (!IsReady()) return animation_;
    const TrackEntry* entry = tracks_.Current(0);
    return entry ? std::string_view(entry->Animation().name) : "";
}

void TrackedPuppet::SetAnimation(std::string_view name) {
    // Play returns null for an unknown name and for the empty one. Only the unknown name must
    // leave the stored one as it is.
    if (!IsReady() || tracks_.Play(0, name, loop) || name.empty()) animation_ = name;
}

void TrackedPuppet::Update(float seconds) {
    GetTracks().Update(seconds * timeScale, ChangePose());
    Stand();
}

void TrackedPuppet::OnBuilt() {
    tracks_.Reset(BuiltAsset());
    tracks_.Play(0, animation_, loop);
    tracks_.Show(ChangePose());
}

void TrackedPuppet::Describe(Fields<TrackedPuppet>& f) {
    f.Base<Puppet>();
    f("loop", &TrackedPuppet::loop);
    f("animation", &TrackedPuppet::Animation, &TrackedPuppet::SetAnimation);
    f("timeScale", &TrackedPuppet::timeScale);
}

}  // namespace tallivar
