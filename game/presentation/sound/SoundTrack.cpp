/*
 * Forwards calls to a pooled voice for as long as the handle's loan lasts. A handle stores the
 * voice together with the loan number it had at that moment, and Lent compares the two on each
 * use. When they differ, actions do nothing and queries return null, false or 0, so callers
 * needn't track when a voice goes back.
 */
#include "game/presentation/sound/SoundTrack.h"

#include "game/presentation/sound/AudioSourcePool.h"

namespace tallivar {

SoundTrack::SoundTrack(PooledVoice& voice) : voice_(voice), loan_(voice.loan_) {}

// For example, a handle made at loan 4 yields null once the voice's number is 5, although voice_
// still points to it.
PooledVoice* SoundTrack::Lent() const { return voice_ && voice_->loan_ == loan_ ? voice_.Get() : nullptr; }

EventDispatcher* SoundTrack::Events() const { return Lent() ? &voice_->events_ : nullptr; }

Voice* SoundTrack::GetVoice() const { return Lent(); }

bool SoundTrack::IsPlaying() const { return Lent() && voice_->IsPlaying(); }

AssetRef<Sound> SoundTrack::Clip() const { return Lent() ? voice_->GetSound() : nullptr; }

void SoundTrack::Play(AssetRef<Sound> clip, float volume, bool loop, float pitch, bool completeEvent) const {
    PooledVoice* voice = Lent();
    if (!voice || !clip) return;
    voice->SetSound(std::move(clip));
    voice->SetOwnVolume(volume);
    voice->loop = loop;
    voice->pitch = pitch;
    voice->Play();
    voice->WatchForEnd(completeEvent);
    // Posted last, so that listeners find the sound started and may stop or release it.
    voice->Post(START);
}

void SoundTrack::Replay(float volume, bool loop, float pitch, bool completeEvent) const {
    // Clip and volume are read before Play overwrites them. With an own volume of 0.4, the default
    // of -1 replays at 0.4, while 0 replays silently.
    Play(Clip(), volume < 0 ? Volume() : volume, loop, pitch, completeEvent);
}

void SoundTrack::PlayOneShot(AssetRef<Sound> clip, float volume) const {
    PooledVoice* voice = Lent();
    if (!voice) return;
    voice->SetOwnVolume(1);
    voice->loop = false;
    voice->pitch = 1;
    voice->PlayOnce(std::move(clip), volume);
}

void SoundTrack::Stop() const {
    if (PooledVoice* voice = Lent()) voice->StopAndTell();
}

void SoundTrack::Pause() const {
    if (PooledVoice* voice = Lent()) voice->Pause();
}

void SoundTrack::UnPause() const {
    if (PooledVoice* voice = Lent()) voice->Resume();
}

void SoundTrack::Mute(bool muted) const {
    if (PooledVoice* voice = Lent()) voice->muted = muted;
}

float SoundTrack::Volume() const { return Lent() ? voice_->ownVolume_ : 0; }

void SoundTrack::SetVolume(float volume) const {
    if (PooledVoice* voice = Lent()) voice->SetOwnVolume(volume);
}

void SoundTrack::FadeIn(float duration, std::function<void()> finished) const {
    PooledVoice* voice = Lent();
    if (!voice) return;
    voice->Fade(0, 0);
    voice->Fade(1, duration, std::move(finished));
}

void SoundTrack::FadeTo(float duration, float volume, std::function<void()> finished) const {
    PooledVoice* voice = Lent();
    if (!voice) return;
    // No fade factor can raise a volume of 0, so the volume is set to the new one and the fade to 0.
    if (voice->ownVolume_ <= 0 && volume > 0) {
        // Silences the fade before the volume is raised, or the sound would jump to its new
        // loudness at once.
        voice->Fade(0, 0);
        voice->SetOwnVolume(volume);
    }
    // The fade is a factor on the own volume, which stays as it is: going from 0.8 to 0.2 fades to
    // 0.25, and Volume still returns 0.8. A target of 0 avoids the division, as both may be 0.
    voice->Fade(volume > 0 ? volume / voice->ownVolume_ : 0, duration, std::move(finished));
}

void SoundTrack::RemoveListenersOf(const Object* object) const {
    if (EventDispatcher* events = Events()) events->RemoveListenersOf(object);
}

}  // namespace tallivar
