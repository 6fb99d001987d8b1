/*
 * Drives voices that sit on scene objects. One component looks up the clip for an audio id through
 * the audio system and controls its voice directly, starting it whenever it is enabled. The other
 * keeps a voice muted until it has started, then sets its volume from `ratio` and, in the
 * subclasses, a player setting that it listens to while enabled.
 */
#include "game/spare/presentation/sound/OwnVoices.h"

#include "engine/core/fields/Fields.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/Marks.h"
#include "game/presentation/CosmeticRandom.h"
#include "game/presentation/sound/AudioSystem.h"

namespace tallivar {

void LoopAudioControl::Describe(Fields<LoopAudioControl>& f) {
    f("audioSource", &LoopAudioControl::audioSource);
    f("audioId", &LoopAudioControl::audioId).Mark(AudioId);
    f("isEnablePause", &LoopAudioControl::isEnablePause);
    // The cast picks the overload without parameters, as the name alone would be ambiguous.
    f.Operation("PlayAudio", static_cast<void (LoopAudioControl::*)()>(&LoopAudioControl::PlayAudio));
    f.Operation("PauseAudio", &LoopAudioControl::PauseAudio);
    f.Operation("UnPauseAudio", &LoopAudioControl::UnPauseAudio);
    f.Operation("StopAudio", &LoopAudioControl::StopAudio);
    f.Operation("ReplayAudio", &LoopAudioControl::ReplayAudio);
    f.Operation("PlayFromRandomTime", &LoopAudioControl::PlayFromRandomTime);
    f.Operation("PlayAudioOneShot", &LoopAudioControl::PlayAudioOneShot);
}
REGISTER(LoopAudioControl);

void LoopAudioControl::OnEnabled() {
    PlayAudio();
    // Pausing comes after playing, so the clip is already set and `UnPauseAudio` can carry on with
    // it.
    if (isEnablePause) PauseAudio();
}

AssetRef<Sound> LoopAudioControl::DrawClip() const {
    return Visitor::Audio() ? Visitor::Audio()->RawGetter().GetClipByAudioId(audioId) : nullptr;
}

void LoopAudioControl::PlayAudio() {
    if (!audioSource || audioId.empty()) return;
    // Leaves a voice that is already playing the same clip alone, so repeated calls don't restart
    // it. `ReplayAudio` stops the voice first for that reason.
    if (AssetRef<Sound> clip = DrawClip(); clip != audioSource->GetSound()) audioSource->SetSound(std::move(clip));
    if (!audioSource->IsPlaying()) audioSource->Play();
}

void LoopAudioControl::PlayAudio(bool loop) {
    PlayAudio();
    if (audioSource) audioSource->loop = loop;
}

void LoopAudioControl::PauseAudio() {
    if (audioSource) audioSource->Pause();
}

void LoopAudioControl::UnPauseAudio() {
    if (audioSource) audioSource->Resume();
}

void LoopAudioControl::StopAudio() {
    if (audioSource) audioSource->Stop();
}

void LoopAudioControl::ReplayAudio() {
    StopAudio();
    PlayAudio();
}

void LoopAudioControl::PlayFromRandomTime() {
    // Moves the playing position only and starts nothing. The voice needs a sound by now, since
    // the range ends at that sound's length.
    if (!audioSource || !audioSource->GetSound()) return;
    audioSource->SetTime(The<CosmeticRandom>().Range(0.f, static_cast<float>(audioSource->GetSound()->Length())));
}

void LoopAudioControl::PlayAudioOneShot() {
    if (audioSource) audioSource->PlayOnce(DrawClip());
}

void VolumeAdaption::Describe(Fields<VolumeAdaption>& f) { f("ratio", &VolumeAdaption::ratio); }
REGISTER(VolumeAdaption);
REGISTER(MusicVolumeAdaption);
REGISTER(SoundVolumeAdaption);

void VolumeAdaption::OnAwake() {
    music_ = Get<Voice>();
    if (music_) music_->muted = true;
}

void VolumeAdaption::OnEnabled() {
    // `OnDisabled` has to remove the listener with the same key, object and method. Changes made
    // while disabled are not heard, so the volume is also read afresh here.
    if (!volumeKey_.empty()) LocalSettings::AddListener(volumeKey_, this, &VolumeAdaption::UpdateVolume);
    UpdateVolume();
}

void VolumeAdaption::OnDisabled() {
    if (!volumeKey_.empty()) LocalSettings::RemoveListener(volumeKey_, this, &VolumeAdaption::UpdateVolume);
}

void VolumeAdaption::UpdateVolume() {
    // Until the component has started, this leaves the mute from `OnAwake` in place; `OnStart`
    // then calls it again. With a setting of 0.5 and a ratio of 0.8, the volume becomes 0.4.
    if (!isStarted || !music_) return;
    music_->muted = false;
    music_->volume = RealVolume();
}

}  // namespace tallivar
