#pragma once

#include <memory>
#include <string_view>

#include "game/presentation/sound/AudioChecker.h"
#include "game/presentation/sound/SoundTrack.h"

namespace tallivar {

class AudioRawGetter;
class AudioSourcePool;
class SceneObject;

// A channel: voices that share one of the player's volumes and a limit for repeated sounds.
//
//     SoundTrack blow = Visitor::Audio()->Sound().Play("HitIron");
//
// Each call first returns all tracks to the pool that aren't playing, including paused ones.
class SoundManager : public Object {
public:
    SoundManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount);
    ~SoundManager() override;

    // Returns an empty track for an unknown id, and a silent one if the limit is exceeded. With a track name, the sound replaces the one
    // with the same name.
    SoundTrack Play(std::string_view audioId, bool loop = false, std::string_view trackName = {}, const Object* owner = nullptr,
                    bool completeEvent = false);
    // Not limited.
    SoundTrack Play(AssetRef<Sound> clip, float volume = 1, bool loop = false);

    // Tracks for playing. A name is valid until its track is released
    SoundTrack CreateTrack() { return GetTrack({}); }
    SoundTrack GetTrack(std::string_view trackName);
    bool ClearTrack(std::string_view trackName);
    void ReleaseTrack(const SoundTrack& track);

    // For all tracks in use
    void StopAll();
    void PauseAll();
    void UnPauseAll();
    void CheckRelease();

    // Destroy all unused voices, or those that exceed the pool's size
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

// The channel for music, which usually uses a single named track. Rooms and menus use `BackgroundMusicManager` instead.
class MusicManager : public SoundManager {
public:
    static constexpr std::string_view DefaultTrackName = "DefaultTrackName";

    MusicManager(AudioRawGetter& sounds, SceneObject& parent, int poolCount);

    // An empty name stands for the default track. A clip that doesn't loop posts "COMPLETE"
    SoundTrack DefaultBgmTrack() { return GetTrack(DefaultTrackName); }
    SoundTrack PlayBgm(std::string_view audioId, bool isLoop = true) { return Play(audioId, isLoop, DefaultTrackName); }
    SoundTrack PlayBgm(AssetRef<Sound> clip, float volume = 1, bool isLoop = true, std::string_view trackName = {});
    void StopBgm(std::string_view trackName = {});
    void PauseBgm(std::string_view trackName = {});
    void UnPauseBgm(std::string_view trackName = {});

    // The old piece fades out on its own track while the new one fades in
    void FadeChangeBgm(AssetRef<Sound> clip, float duration, float volume = 1, bool isLoop = true);
    void FadeChangeBgm(std::string_view trackName, AssetRef<Sound> clip, float duration, float volume = 1, bool isLoop = true);
};

}  // namespace tallivar
