#pragma once

#include <string>

#include "game/assets/WarmupSuppressScope.h"
#include "game/presentation/sound/AudioCustomData.h"

namespace tallivar {

// A sound that belongs to an object: the hum of a lamp, the whistle of a projectile. It uses a pooled voice, and is silent while its object
// is inactive.
class PlayAudio : public Component {
public:
    std::string audioID;
    bool loop = false;
    // Plays whenever the component is enabled.
    bool startPlay = false;
    bool DontstopInDisable = false;
    AudioCustomData customData;

    // Plays from the beginning. Reuses its current track if that still has the same sound.
    void Play();
    // Stops the sound, unless it should continue while disabled.
    void Pause();
    void ReleaseTrack();
    // The sound continues, but no longer follows the object.
    void ReleasePool() { customData.ReleasePool(); }
    const SoundTrack& Track() const { return track_; }

    // Code that plays a sound for an object must check this first.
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
