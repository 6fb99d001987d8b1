/*
 * Ties a sound to the life of its object. Enabling can start it, disabling stops it but keeps the
 * track, and destroying gives the track back. `Play` reuses a track that still has its sound, and
 * otherwise borrows a new one.
 */
#include "game/presentation/sound/PlayAudio.h"

#include "engine/audio/Voice.h"
#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/Marks.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {
namespace {

// Rain that was suddenly there would sound like a fault.
constexpr float secondsToSwell = 1.5f;

}  // namespace

void PlayAudio::Describe(Fields<PlayAudio>& f) {
    f("audioID", &PlayAudio::audioID).Mark(AudioId);
    f("loop", &PlayAudio::loop);
    f("startPlay", &PlayAudio::startPlay);
    f("DontstopInDisable", &PlayAudio::DontstopInDisable);
    f("customData", &PlayAudio::customData);
    f.Operation("Play", &PlayAudio::Play);
    f.Operation("Pause", &PlayAudio::Pause);
}
REGISTER(PlayAudio);

void PlayAudio::OnEnabled() {
    if (startPlay) {
        Play();
        // Only a loop started by enabling swells up. A direct call of `Play` doesn't fade in.
        if (loop) track_.FadeIn(secondsToSwell);
    }
    WantHook(Hook::Late, startPlay && customData.needCustom);
}

// An effect is enabled before it is moved to its place, so its sound is placed again before it is heard.
void PlayAudio::OnLate() {
    WantHook(Hook::Late, false);
    if (track_.IsPlaying()) customData.SetCustomData(track_, this);
}

void PlayAudio::Play() {
    if (IsWarmupSuppressed(*this) || !Visitor::Audio() || audioID.empty()) return;
    if (const AssetRef<Sound> clip = track_.Clip()) {
        // The old listener goes first, so that a replay doesn't leave two of them for "COMPLETE".
        track_.RemoveListenersOf(this);
        track_.Replay(-1, loop, track_.GetVoice()->pitch, !loop);
    } else {
        ReleaseTrack();
        track_ = Visitor::Audio()->Sound().Play(audioID, loop, {}, nullptr, !loop);
    }
    if (!track_.IsPlaying()) return;
    customData.SetCustomData(track_, this);
    // A loop has no end to report, so only a single sound gives its track back by itself.
    if (!loop) track_.AddListener(SoundTrack::COMPLETE, this, &PlayAudio::ReleaseTrack);
}

void PlayAudio::Pause() {
    if (DontstopInDisable) return;
    ReleasePool();
    track_.Stop();
}

void PlayAudio::ReleaseTrack() {
    // `track_` is emptied before the stop, so a listener that calls back into this method finds
    // nothing left to release.
    const SoundTrack track = std::exchange(track_, {});
    if (!track) return;
    track.Stop();
    Visitor::Audio()->Sound().ReleaseTrack(track);
}

}  // namespace tallivar
