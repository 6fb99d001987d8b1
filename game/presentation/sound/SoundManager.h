#pragma once

#include <memory>
#include <string_view>

#include "game/presentation/sound/AudioChecker.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class AudioRawGetter;
class AudioSourcePool;
class SceneObject;

// A channel: voices that share one of the player's volumes and one repeat limiter.
//
//     SoundTrack blow = Visitor::Audio()->Sound().Play("HitIron");
//
// Each play first takes back all tracks that don't sound, paused ones included.
class SoundManager : public Object {
public:
    SoundManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount);
    ~SoundManager() override;

    // No track for an id that names no sound; a silent one if the limiter refuses. A track name replaces what plays under that name.
    SoundTrack Play(std::string_view audioId, bool loop = false, std::string_view trackName = {}, const Object* owner = nullptr,
                    bool completeEvent = false);
    // Never refused.
    SoundTrack Play(AssetRef<Sound> clip, float volume = 1, bool loop = false);

    // Tracks to play on. A name lasts until its track is released
    SoundTrack CreateTrack() { return GetTrack({}); }
    SoundTrack GetTrack(std::string_view trackName);
    bool ClearTrack(std::string_view trackName);
    void ReleaseTrack(const SoundTrack& track);

    // All tracks that are out
    void StopAll();
    void PauseAll();
    void UnPauseAll();
    void CheckRelease();

    // Destroys all idle voices, or those beyond the pool's count
    void AutoRelease();
    void AutoGC();

    float VolumeFactor() const { return volumeFactor_; }
    AudioSourcePool& AudioPool() const { return *audioPool_; }

protected:
    SoundManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount, std::string_view volumeKey, bool unloadsClips);

private:
    void VolumeChanged();

    AudioRawGetter& sounds_;
    std::string_view volumeKey_;
    float volumeFactor_ = 1;
    int poolCount_;
    std::unique_ptr<AudioSourcePool> audioPool_;
    AudioChecker audioChecker_;
};

// The channel of the music, which usually plays on one named track. Rooms and menus go through `BackgroundMusicManager`.
class MusicManager : public SoundManager {
public:
    static constexpr std::string_view DefaultTrackName = "DefaultTrackName";

    MusicManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount);

    // An empty name means the default track. A clip that doesn't loop posts "COMPLETE"
    SoundTrack DefaultBgmTrack() { return GetTrack(DefaultTrackName); }
    SoundTrack PlayBgm(std::string_view audioId, bool isLoop = true) { return Play(audioId, isLoop, DefaultTrackName); }
    SoundTrack PlayBgm(AssetRef<Sound> clip, float volume = 1, bool isLoop = true, std::string_view trackName = {});
    void StopBgm(std::string_view trackName = {});
    void PauseBgm(std::string_view trackName = {});
    void UnPauseBgm(std::string_view trackName = {});

    // The old piece fades out on a track of its own while the new one fades in
    void FadeChangeBgm(AssetRef<Sound> clip, float duration, float volume = 1, bool isLoop = true);
    void FadeChangeBgm(std::string_view trackName, AssetRef<Sound> clip, float duration, float volume = 1, bool isLoop = true);
};

}  // namespace tallivar
