/*
 * Manages voices that are lent out again and again. While a voice is lent, it can watch for the
 * end of its sound and posts events to its listeners. When it comes back, the pool resets it,
 * unloads its file if nobody else needs it, and switches its object off until the next loan.
 */
#include "game/presentation/sound/AudioSourcePool.h"

#include "engine/core/Log.h"
#include "game/presentation/sound/AudioCustomData.h"

namespace tallivar {

// The two factors are kept apart so that either can change without losing the other: 0.5 for the
// voice and 0.8 for the channel give 0.4.
void PooledVoice::SetChannelVolume(float channelVolume) {
    channelVolume_ = channelVolume;
    volume = ownVolume_ * channelVolume_;
}

void PooledVoice::SetOwnVolume(float ownVolume) {
    ownVolume_ = ownVolume;
    volume = ownVolume_ * channelVolume_;
}

void PooledVoice::WatchForEnd(bool watch) {
    watched_ = watch;
    WantHook(Hook::Frame, watch);
}

void PooledVoice::Post(const EventKey<SoundTrack>& key) {
    Guarded("A listener of a sound", [&] { events_.DispatchEvent(key, Track()); });
}

void PooledVoice::TellIfComplete() {
    // A paused voice isn't playing either, but it hasn't ended.
    if (!watched_ || IsPlaying() || IsPaused()) return;
    // Watching ends before the event is posted, so a sound completes only once.
    WatchForEnd(false);
    Post(SoundTrack::COMPLETE);
}

// A listener may stop or release the track, and the voice may already belong to another track when it returns.
void PooledVoice::StopAndTell() {
    WatchForEnd(false);
    Stop();
    // A listener of "STOP" may stop the voice again. The flag then ends the inner call here
    // instead of posting without end.
    if (std::exchange(tellingOfStop_, true)) return;
    const SoundTrack track = Track();
    Post(SoundTrack::STOP);
    tellingOfStop_ = false;
    if (track) events_.RemoveAllEvent();
}

// Resets the voice for its next use.
void PooledVoice::EndLoan() {
    ++loan_;
    WatchForEnd(false);
    events_.RemoveAllEvent();
    SetSound(nullptr);
    SetOwnVolume(1);
    muted = inWorld = tellingOfStop_ = false;
    if (AudioTrackFollower* follower = Get<AudioTrackFollower>()) follower->Clear();
}

Ref<PooledVoice> AudioSourcePool::CreateInstance() {
    return parent_ ? &SceneObject::Make("Voice", parent_.Get()).Add<PooledVoice>() : nullptr;
}

void AudioSourcePool::DestroyInstance(const Ref<PooledVoice>& voice) {
    CleanAudioSource(*voice, true);
    Destroy(voice->GetObject());
}

void AudioSourcePool::OnObjectSpawned(const Ref<PooledVoice>& voice) { voice->GetObject().SetActive(true); }

void AudioSourcePool::OnObjectDeSpawned(const Ref<PooledVoice>& voice) {
    CleanAudioSource(*voice, unloads_);
    voice->GetObject().SetActive(false);
}

void AudioSourcePool::CleanAudioSource(PooledVoice& voice, bool unload) {
    // `EndLoan` takes the sound away from the voice, so it is remembered first. After that the
    // voice no longer counts as a user of it.
    const AssetRef<Sound> clip = voice.GetSound();
    voice.EndLoan();
    const auto holdsIt = [&](const Ref<PooledVoice>& other) { return other && other->GetSound() == clip; };
    if (unload && clip && std::ranges::none_of(ActiveObjects(), holdsIt)) clip->Unload();
}

}  // namespace tallivar
