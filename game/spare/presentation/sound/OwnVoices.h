#pragma once

// Components for a voice that belongs to an object, instead of a pooled one from a channel.

#include <string>

#include "engine/audio/Voice.h"
#include "game/Framework/components/BaseObject.h"
#include "game/state/settings/LocalSettings.h"

namespace tallivar {

// Plays an audio id on a voice of its own: the surf, a crowd behind a wall.
class LoopAudioControl : public BaseObject {
public:
    Ref<Voice> audioSource;
    std::string audioId;
    // The sound starts whenever the component is enabled. If this is set, it is paused at once.
    bool isEnablePause = false;

    void PlayAudio();
    void PlayAudio(bool loop);
    void PauseAudio();
    void UnPauseAudio();
    void StopAudio();
    void ReplayAudio();
    void PlayFromRandomTime();
    void PlayAudioOneShot();

    void OnEnabled() override;
    static void Describe(Fields<LoopAudioControl>& f);

private:
    AssetRef<Sound> DrawClip() const;
};

// Sets the volume of the voice on this object to a fraction of the full volume. Its subclasses use one of the player's volumes instead.
// Before the component has started, the voice is muted.
class VolumeAdaption : public BaseObject {
public:
    VolumeAdaption() = default;

    float ratio = 1;

    float RealVolume() const { return volumeKey_.empty() ? ratio : LocalSettings::GetFloat(volumeKey_) * ratio; }
    void UpdateVolume();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Fields<VolumeAdaption>& f);

protected:
    explicit VolumeAdaption(std::string_view volumeKey) : volumeKey_(volumeKey) {}

private:
    void OnAwake() override;
    void OnStart() override { UpdateVolume(); }

    std::string_view volumeKey_;
    Ref<Voice> music_;
};

class MusicVolumeAdaption : public VolumeAdaption {
public:
    MusicVolumeAdaption() : VolumeAdaption(SettingKey::musicVolume) {}
};

class SoundVolumeAdaption : public VolumeAdaption {
public:
    SoundVolumeAdaption() : VolumeAdaption(SettingKey::soundVolume) {}
};

}  // namespace tallivar
