#pragma once

#include <string_view>

#include "game/presentation/sound/AudioRawGetter.h"
#include "game/presentation/sound/SoundManager.h"

namespace tallivar {

// All sound of the game, with one channel for sound effects and one for music: `Visitor::Audio()`. Its voices are kept when scenes are
// loaded.
class AudioSystem : public Object {
public:
    AudioSystem();

    SoundManager& Sound() { return soundManager_; }
    MusicManager& Music() { return musicManager_; }
    AudioRawGetter& RawGetter() { return rawGetter_; }

    // Destroys voices that aren't in use. Called after a fight and when memory is low.
    void AutoGC();

    // Play a sound for a cutscene, on the channel for sound effects. Its file stays loaded as long as `owner` exists. With `completeEvent`,
    // the track posts "COMPLETE" when the sound has ended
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

// Plays a sound once. Does nothing before start-up has created the sound system.
SoundTrack PlaySound(std::string_view audioId);

}  // namespace tallivar
