/*
 * Plays sounds and music on voices borrowed from a pool and hands them out as track handles. A
 * request by audio id is looked up first, then idle voices go back to the pool, then a voice is
 * taken and the repeat limit decides whether it starts. The effects and music channels share this
 * path but read their volume from different settings. That volume is cached here and pushed to
 * voices when the setting changes and when a voice is handed out.
 */
#include "game/presentation/sound/SoundManager.h"

#include "engine/assets/Assets.h"
#include "game/Framework/boot/Visitor.h"
#include "game/common/Logger.h"
#include "game/config/settings/TallivarGameConfigSetting.h"
#include "game/presentation/sound/AudioRawGetter.h"
#include "game/presentation/sound/AudioSourcePool.h"
#include "game/presentation/sound/AudioSystemSetting.h"
#include "game/state/settings/LocalSettings.h"

namespace tallivar {
namespace {

AudioChecker::Limit RepeatLimit() {
    const TallivarGameConfigSetting* setting = Visitor::TallivarSetting();
    return setting ? AudioChecker::Limit{setting->MaxRepeatTimes, setting->MinRepeatTimeRatio} : AudioChecker::Limit();
}

SoundTrack NoTrack(std::string_view why, std::string_view audioId) {
    if (const Logger* logger = Logger::Instance()) logger->Log(std::string(why).append(audioId));
    return {};
}

// Without this, an empty name would make GetTrack take an unnamed voice, which a later call
// couldn't find by name.
std::string_view OrDefault(std::string_view trackName) { return trackName.empty() ? MusicManager::DefaultTrackName : trackName; }

}  // namespace

SoundManager::SoundManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount)
    : SoundManager(sounds, parent, poolCount, SettingKey::soundVolume, false) {}

SoundManager::SoundManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount, std::string_view volumeKey, bool unloadsClips)
    : sounds_(sounds), volumeKey_(volumeKey), poolCount_(poolCount), audioPool_(std::make_unique<AudioSourcePool>(parent, unloadsClips)) {
    LocalSettings::AddListener(volumeKey, this, &SoundManager::VolumeChanged);
    // Replaces the initial factor of 1 with the saved volume. It needs the pool, which the
    // initialiser list has already created.
    VolumeChanged();
}

// Defined here because the header only forward-declares AudioSourcePool, and the unique_ptr needs
// the complete type to delete it.
SoundManager::~SoundManager() = default;

SoundTrack SoundManager::Play(std::string_view audioId, bool loop, std::string_view trackName, const Object* owner, bool completeEvent) {
    if (audioId.empty()) return NoTrack("播放音频id不能为空", audioId);
    const AudioParam* row = sounds_.GetAudioParam(audioId);
    if (!row) return NoTrack("播放音频项未配置:", audioId);
    const AssetRef<Sound> clip = sounds_.GetClipByAudioId(audioId, owner);
    if (!clip) return NoTrack("播放Clip为空，AudioID为", audioId);

    // Has to come before GetTrack: a voice that was just taken isn't playing yet, so this would
    // return it at once.
    CheckRelease();
    const SoundTrack track = GetTrack(trackName);
    if (audioChecker_.Admit(audioId, RepeatLimit())) track.Play(clip, row->volumeFactor, loop, row->pitchFactor, completeEvent);
    return track;
}

SoundTrack SoundManager::Play(AssetRef<Sound> clip, float volume, bool loop) {
    CheckRelease();
    const SoundTrack track = CreateTrack();
    track.Play(std::move(clip), volume, loop);
    return track;
}

SoundTrack SoundManager::GetTrack(std::string_view trackName) {
    const Ref<PooledVoice> voice = trackName.empty() ? audioPool_->Spawn() : audioPool_->Spawn(trackName);
    if (!voice) return {};
    // VolumeChanged only reaches active voices, so one that was waiting in the pool may have
    // missed a change.
    voice->SetChannelVolume(VolumeFactor());
    return voice->Track();
}

bool SoundManager::ClearTrack(std::string_view trackName) { return audioPool_->Despawn(trackName); }

void SoundManager::ReleaseTrack(const SoundTrack& track) {
    // A handle can outlive its loan while voice_ still points to the voice. The test keeps it from
    // returning a voice that now serves another sound.
    if (track) audioPool_->Despawn(track.voice_);
}

void SoundManager::StopAll() { audioPool_->DespawnAllActiveObjects(); }

void SoundManager::PauseAll() {
    for (const Ref<PooledVoice>& voice : audioPool_->ActiveObjects()) {
        if (voice) voice->Pause();
    }
}

void SoundManager::UnPauseAll() {
    for (const Ref<PooledVoice>& voice : audioPool_->ActiveObjects()) {
        if (voice) voice->Resume();
    }
}

// A sound that has ended since the last update must still post "COMPLETE". Its listeners may play and release tracks, so this loops by
// index.
void SoundManager::CheckRelease() {
    const std::vector<Ref<PooledVoice>>& voices = audioPool_->ActiveObjects();
    for (size_t i = voices.size(); i-- > 0;) {
        // Listeners may have shrunk the list in the previous round. If five voices become two
        // while i is 4, the indexes 3 and 2 are skipped and the loop goes on at 1.
        if (i >= voices.size() || !voices[i] || voices[i]->IsPlaying()) continue;
        const SoundTrack track = voices[i]->Track();
        voices[i]->TellIfComplete();
        // Asked again because a listener may have started a new sound on this track, which then
        // stays. If it released the track instead, the handle is empty and ReleaseTrack does
        // nothing.
        if (!track.IsPlaying()) ReleaseTrack(track);
    }
}

void SoundManager::AutoRelease() { audioPool_->Release(); }

void SoundManager::AutoGC() {
    CheckRelease();
    if (audioPool_->ReleaseWithLimitCount(poolCount_)) The<Assets>().ReleaseUnused();
}

void SoundManager::VolumeChanged() {
    volumeFactor_ = LocalSettings::GetFloat(volumeKey_);
    for (const Ref<PooledVoice>& voice : audioPool_->ActiveObjects()) {
        if (voice) voice->SetChannelVolume(VolumeFactor());
    }
}

MusicManager::MusicManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount)
    : SoundManager(sounds, parent, poolCount, SettingKey::musicVolume, true) {}

SoundTrack MusicManager::PlayBgm(AssetRef<Sound> clip, float volume, bool isLoop, std::string_view trackName) {
    const SoundTrack track = GetTrack(OrDefault(trackName));
    track.Play(std::move(clip), volume, isLoop, 1, true);
    return track;
}

void MusicManager::StopBgm(std::string_view trackName) { ClearTrack(OrDefault(trackName)); }

void MusicManager::PauseBgm(std::string_view trackName) { GetTrack(OrDefault(trackName)).Pause(); }

void MusicManager::UnPauseBgm(std::string_view trackName) { GetTrack(OrDefault(trackName)).UnPause(); }

void MusicManager::FadeChangeBgm(AssetRef<Sound> clip, float duration, float volume, bool isLoop) {
    FadeChangeBgm(DefaultTrackName, std::move(clip), duration, volume, isLoop);
}

void MusicManager::FadeChangeBgm(std::string_view trackName, AssetRef<Sound> clip, float duration, float volume, bool isLoop) {
    trackName = OrDefault(trackName);
    if (const SoundTrack old = GetTrack(trackName); old.IsPlaying()) {
        // Frees the name but leaves the old voice playing, so the GetTrack below yields another
        // voice. Otherwise the new music would start on the voice that is fading out.
        AudioPool().CleanKeyObject(trackName);
        old.FadeOut(duration, [this, old] { ReleaseTrack(old); });
    }
    const SoundTrack track = GetTrack(trackName);
    track.Play(std::move(clip), volume, isLoop);
    track.FadeIn(duration);
}

}  // namespace tallivar
