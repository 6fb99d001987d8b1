#pragma once

#include <string_view>

#include "game/presentation/sound/AudioRawGetter.h"
#include "game/presentation/sound/SoundManager.h"

namespace tallivar {

// All that the game lets the player hear, in two channels: `Visitor::Audio()`. Its voices survive scene loads.
class AudioSystem : public Object {
public:
    AudioSystem();

    SoundManager& Sound() { return soundManager_; }
    MusicManager& Music() { return musicManager_; }
    AudioRawGetter& RawGetter() { return rawGetter_; }

    // Destroys the idle voices: after a fight, and when memory is low.
    void AutoGC();

    // For cutscenes, on the channel of the sounds
    SoundTrack PlayTimelineSound(std::string_view audioId, bool loop = false, const Object* owner = nullptr, bool completeEvent = false);
    SoundTrack PlayTimelineSound(AssetRef<tallivar::Sound> clip, bool loop = false, float volume = 1);
    void StopTimelineSound(const SoundTrack& track, bool release = true);
    void ReleaseTimelineSound(const SoundTrack& track) { soundManager_.ReleaseTrack(track); }

private:
    AudioSystem(AudioSystemSetting* setting, SceneObject& root);

    AudioRawGetter rawGetter_;
    SoundManager soundManager_;
    MusicManager musicManager_;
};

// Plays a sound once, for those who have nothing more to say about it. Nothing happens before the start-up has made the sound system.
SoundTrack PlaySound(std::string_view audioId);

}  // namespace tallivar
