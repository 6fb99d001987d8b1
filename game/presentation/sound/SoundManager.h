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

    // Plays a sound by its audio id. Returns an empty track if the id is unknown, and a silent one if the sound was repeated too often.
    // With a track name, the sound replaces the one that uses the track of this name.
    SoundTrack Play(std::string_view audioId, bool loop = false, std::string_view trackName = {}, const Object* owner = nullptr,
                    bool completeEvent = false);
    // Plays a file directly. The limit for repeated sounds doesn't apply.
    SoundTrack Play(AssetRef<Sound> clip, float volume = 1, bool loop = false);

    // Get a track from the pool, by name or without one, and return it. A name is valid until its track is returned
    SoundTrack CreateTrack() { return GetTrack({}); }
    SoundTrack GetTrack(std::string_view trackName);
    bool ClearTrack(std::string_view trackName);
    void ReleaseTrack(const SoundTrack& track);

    // Stop, pause or continue all tracks in use, or return those that aren't playing to the pool
    void StopAll();
    void PauseAll();
    void UnPauseAll();
    void CheckRelease();

    // Destroy the unused voices: all of them, or only those that exceed the pool's size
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

    // Functions for music on a named track. An empty name stands for the default track. Music that doesn't loop posts "COMPLETE" at its end
    SoundTrack DefaultBgmTrack() { return GetTrack(DefaultTrackName); }
    SoundTrack PlayBgm(std::string_view audioId, bool isLoop = true) { return Play(audioId, isLoop, DefaultTrackName); }
    SoundTrack PlayBgm(AssetRef<Sound> clip, float volume = 1, bool isLoop = true, std::string_view trackName = {});
    void StopBgm(std::string_view trackName = {});
    void PauseBgm(std::string_view trackName = {});
    void UnPauseBgm(std::string_view trackName = {});

    // Change to another piece of music: the old one fades out on a track of its own while the new one fades in
    void FadeChangeBgm(AssetRef<Sound> clip, float duration, float volume = 1, bool isLoop = true);
    void FadeChangeBgm(std::string_view trackName, AssetRef<Sound> clip, float duration, float volume = 1, bool isLoop = true);
};

}  // namespace tallivar
