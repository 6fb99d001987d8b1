/*
 * Places a sound that has begun in the world, either fixed at its parent's position or following
 * it. `SetCustomData` first undoes an earlier binding of the voice, then applies the distances and
 * binds a follower, which `ReleasePool` clears again.
 */
#include "game/presentation/sound/AudioCustomData.h"

#include "engine/audio/Voice.h"
#include "engine/core/fields/Fields.h"
#include "engine/core/scene/SceneObject.h"

namespace tallivar {
namespace {

void StopFollowing(const SoundTrack& track) {
    AudioTrackFollower* follower = track ? track.GetVoice()->Get<AudioTrackFollower>() : nullptr;
    if (!follower) return;
    follower->Clear();
    // Without this, binding the same track again would add a second listener.
    track.RemoveListenersOf(follower);
}

}  // namespace

void AudioCustomData::Describe(Fields<AudioCustomData>& f) {
    f("needCustom", &AudioCustomData::needCustom);
    f("setPos", &AudioCustomData::setPos);
    f("needFollow", &AudioCustomData::needFollow);
    f("minDis", &AudioCustomData::minDis);
    f("maxDis", &AudioCustomData::maxDis);
}

void AudioCustomData::SetCustomData(const SoundTrack& begun, const Component* parent) {
    track = begun;
    Voice* voice = track.GetVoice();
    // Without a parent, the track is still stored, but its voice stays as it was.
    if (!voice || !parent) return;
    StopFollowing(track);
    voice->inWorld = needCustom;
    if (!needCustom) return;

    voice->nearest = minDis;
    voice->farthest = maxDis;
    if (needFollow) {
        AudioTrackFollower& follower = voice->GetObject().GetOrAdd<AudioTrackFollower>();
        follower.Bind(&parent->GetObject());
        // A looping sound gets no such listener; its follower stays bound until `ReleasePool` or
        // the next `SetCustomData`.
        if (!voice->loop) track.AddListener(SoundTrack::COMPLETE, &follower, &AudioTrackFollower::Clear);
    } else if (setPos) {
        voice->GetObject().SetPosition(parent->GetObject().Position());
    }
}

void AudioCustomData::ReleasePool() const {
    if (needCustom && needFollow) StopFollowing(track);
}

void AudioTrackFollower::Bind(const SceneObject* target) {
    target_ = target;
    SetEnabled(target != nullptr);
    // Moves there at once, so that the sound doesn't start from the voice's previous place.
    if (target) GetObject().SetPosition(target->Position());
}

}  // namespace tallivar
