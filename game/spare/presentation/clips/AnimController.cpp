/*
 * Turns entries of a list into commands for the tracks of one figure, and repeats them on the
 * controllers that follow. Playing by index or name ends in the overload for `AnimData`, which
 * plays on the own figure, records the entry as current and then tells the followers. The figure
 * is looked up again in each call, so `trans` can be set or changed later, as `AnimTransGetter`
 * does.
 */
#include "game/spare/presentation/clips/AnimController.h"

#include "engine/animation/figures/TrackedPuppet.h"
#include "engine/core/Log.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {

void AnimData::Describe(Fields<AnimData>& f) {
    f("playName", &AnimData::playName);
    f("animName", &AnimData::animName);
    f("scale", &AnimData::scale);
    f("track", &AnimData::track);
    f("loop", &AnimData::loop);
}

void AnimController::Describe(Fields<AnimController>& f) {
    f("anims", &AnimController::anims);
    f("followAnims", &AnimController::followAnims);
    f("trans", &AnimController::trans);
    f.Operation("PlayAnim", &AnimController::PlayNamed);
    // The cast selects the overload without parameters, because the name alone would be ambiguous.
    f.Operation("StopAnim", static_cast<void (AnimController::*)()>(&AnimController::StopAnim));
    f.Operation("SetAnimFlipX", &AnimController::SetAnimFlipX);
}
REGISTER(AnimController);

void AnimController::OnStarted() {
    if (!GetFigure()) Log::Warning("The AnimController of {0} finds no figure", GetObject().Path());
}

// A figure without a skeleton counts as none, so callers can use `skeleton` without a check of
// their own.
TrackedPuppet* AnimController::GetFigure() const {
    TrackedPuppet* figure = (trans ? *trans : GetObject()).Get<TrackedPuppet>();
    return figure && figure->skeleton ? figure : nullptr;
}

TrackEntry* AnimController::EntryOn(int track) const { return GetFigure() ? GetFigure()->GetTracks().Current(track) : nullptr; }

// If several entries share a name, the first one wins. The pointer leads into `anims` and is only
// valid until that list changes.
const AnimData* AnimController::Named(std::string_view playName) const {
    const auto found = std::ranges::find(anims, playName, &AnimData::playName);
    return found == anims.end() ? nullptr : &*found;
}

// Prevents endless recursion if two controllers follow each other.
template <class Order>
void AnimController::TellFollowers(Order order) {
    // If A and B follow each other, A sets its flag and tells B, and B then skips A because that
    // flag is still set.
    tellingFollowers_ = true;
    for (const Ref<AnimController>& follower : followAnims) {
        if (follower && !follower->tellingFollowers_) order(*follower);
    }
    tellingFollowers_ = false;
}

void AnimController::PlayAnim(int index, bool isReset) {
    if (HasAnim(index)) PlayAnim(anims[index], isReset);
}

void AnimController::PlayAnim(std::string_view playName, bool isReset) {
    // Returns before the followers are told, so they aren't restarted either.
    if (!isReset && IsKeepPlay() && currentAnim_->playName == playName) return;
    if (const AnimData* data = Named(playName)) PlayAnim(*data, isReset);
}

void AnimController::PlayAnim(const AnimData& data, bool isReset) {
    PlayAnim(data.track, data.animName, data.loop, data.scale, isReset);
    // Recorded even if the figure or the animation doesn't exist.
    currentAnim_ = data;
    TellFollowers([&](AnimController& follower) { follower.PlayAnim(data, isReset); });
}

void AnimController::PlayAnim(int track, std::string_view name, bool loop, float scale, bool isReset) {
    TrackedPuppet* figure = GetFigure();
    if (!figure) return;
    // The same animation keeps its position and only takes over the new loop setting and speed.
    if (TrackEntry* running = EntryOn(track); running && !isReset && !running->IsComplete() && running->Animation().name == name) {
        running->SetLoop(loop);
        running->speed = scale;
    } else if (name.empty()) {
        figure->GetTracks().PlayEmpty(track, 0);
    } else if (figure->skeleton->FindAnimation(name)) {
        TrackEntry* entry = figure->GetTracks().Play(track, name, loop);
        if (entry) entry->speed = scale;
        // At a speed of -1 the time runs down, so an entry that began at 0 would already be over.
        if (entry && scale < 0) entry->SetTime(entry->PartEnd());
    }
}

void AnimController::StopAnim() {
    if (currentAnim_) StopAnim(*currentAnim_);
}

void AnimController::StopAnim(std::string_view playName) {
    if (const AnimData* data = Named(playName)) StopAnim(*data);
}

void AnimController::StopAnim(const AnimData& data) {
    // `data` can be the current entry itself, so its track must be read before the entry is
    // cleared. Followers only receive the track number and keep their own current entry.
    StopAnim(data.track);
    ClearCurrentAnim();
}

void AnimController::StopAnim(int track) {
    if (TrackedPuppet* figure = GetFigure()) figure->GetTracks().PlayEmpty(track, 0);
    TellFollowers([&](AnimController& follower) { follower.StopAnim(track); });
}

bool AnimController::IsKeepPlay(const AnimData& data) const {
    const TrackEntry* entry = EntryOn(0);
    if (!entry || entry->Animation().name != data.animName) return false;
    // Backwards, the end is time 0: at speed -1 and time 0.4 the animation still plays, at 0 it
    // doesn't.
    return entry->speed > 0 ? !entry->IsComplete() : entry->Time() > 0;
}

float AnimController::AnimTime(const AnimData& data) const {
    const TrackEntry* entry = AnimTrack(data);
    return entry && entry->Animation().name == data.animName ? entry->Time() : 0;
}

void AnimController::SetSkin(int index) {
    TrackedPuppet* figure = GetFigure();
    if (!figure) return;
    const std::span<const FigureSkin> skins = figure->skeleton->Skins();
    // With three skins, index 7 selects the last one and -1 the first.
    figure->SetSkin(skins[Clamp(index, 0, static_cast<int>(skins.size()) - 1)]);
}

void AnimController::SetSkin(std::string_view skinName) {
    if (TrackedPuppet* figure = GetFigure()) figure->SetSkin(skinName);
}

bool AnimController::GetAnimFlipX() const { return GetFigure() && GetFigure()->xScale == -1; }

void AnimController::SetAnimFlipX(bool on) {
    if (TrackedPuppet* figure = GetFigure()) figure->xScale = on ? -1 : 1;
}

}  // namespace tallivar
