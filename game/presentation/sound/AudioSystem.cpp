/*
 * Builds the channels for effects and music below one scene object and passes calls on to them.
 * Both use the same getter, so `rawGetter_` must stay declared before them in the class: members
 * are initialised in that order.
 */
#include "game/presentation/sound/AudioSystem.h"

#include "engine/core/scene/Scenes.h"
#include "game/Framework/boot/GameCenter.h"
#include "game/Framework/boot/Visitor.h"
#include "game/Framework/events/EventName.h"
#include "game/presentation/sound/AudioSystemSetting.h"

namespace tallivar {
namespace {

SceneObject& MakeRoot() {
    SceneObject& root = SceneObject::Make("_AudioSystem_");
    Scenes::Keep(root);
    return root;
}

}  // namespace

// `MakeRoot` runs once here, so both channels share its object.
AudioSystem::AudioSystem() : AudioSystem(AudioSystemSetting::instance(), MakeRoot()) {}

AudioSystem::AudioSystem(AudioSystemSetting* setting, SceneObject& root)
    : rawGetter_(setting),
      soundManager_(rawGetter_, SceneObject::Make("Audio", &root), setting ? setting->maxSoundPool : 0),
      musicManager_(rawGetter_, SceneObject::Make("Music", &root), setting ? setting->maxMusicPool : 0) {
    // The game's low memory event leads to `AutoGC`, which trims both channels.
    if (GameCenter* game = Visitor::GameCenter()) game->AddListener(LOW_MEMORY, this, &AudioSystem::AutoGC);
}

void AudioSystem::AutoGC() {
    soundManager_.AutoRelease();
    musicManager_.AutoRelease();
}

SoundTrack AudioSystem::PlayTimelineSound(std::string_view audioId, bool loop, const Object* owner, bool completeEvent) {
    return soundManager_.Play(audioId, loop, {}, owner, completeEvent);
}

SoundTrack AudioSystem::PlayTimelineSound(AssetRef<tallivar::Sound> clip, bool loop, float volume) {
    return soundManager_.Play(std::move(clip), volume, loop);
}

// Without `release` the track is only stopped, and the caller can give it back later with
// `ReleaseTimelineSound`.
void AudioSystem::StopTimelineSound(const SoundTrack& track, bool release) {
    track.Stop();
    if (release) soundManager_.ReleaseTrack(track);
}

SoundTrack PlaySound(std::string_view audioId) { return Visitor::Audio() ? Visitor::Audio()->Sound().Play(audioId) : SoundTrack(); }

}  // namespace tallivar
