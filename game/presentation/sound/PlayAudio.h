#pragma once

#include <string>

#include "game/assets/WarmupSuppressScope.h"
#include "game/presentation/sound/AudioCustomData.h"

namespace tallivar {

// The sound of an object: the hum of a lamp, the whistle of a bolt. It borrows a voice, and is silent while its object is off.
class PlayAudio : public Component {
public:
    std::string audioID;
    bool loop = false;
    // Whenever it is enabled.
    bool startPlay = false;
    bool DontstopInDisable = false;
    AudioCustomData customData;

    // From the start, on the track it has if that still holds its sound.
    void Play();
    // Stops it, unless it shall go on while disabled.
    void Pause();
    void ReleaseTrack();
    // The sound plays on, but follows the object no more.
    void ReleasePool() { customData.ReleasePool(); }
    const SoundTrack& Track() const { return track_; }

    // Code that makes a sound for an object asks this first.
    static WarmupSuppressScope EnterWarmupSuppressScope(const SceneObject* root = nullptr) { return WarmupSuppressScope(root); }
    static bool IsGlobalWarmupSuppressed() { return WarmupSuppressScope::Covers(nullptr); }
    static bool IsWarmupSuppressed(const SceneObject& object) { return WarmupSuppressScope::Covers(&object); }
    static bool IsWarmupSuppressed(const Component& component) { return IsWarmupSuppressed(component.GetObject()); }

    void OnEnabled() override;
    void OnDisabled() override { Pause(); }
    void OnDestroyed() override { ReleaseTrack(); }
    static void Describe(Fields<PlayAudio>& f);

private:
    SoundTrack track_;
};

}  // namespace tallivar
