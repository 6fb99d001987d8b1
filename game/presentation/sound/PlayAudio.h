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
    // Whether the sound plays each time that the component is enabled.
    bool startPlay = false;
    bool DontstopInDisable = false;
    AudioCustomData customData;

    // Plays the sound from the beginning. If the last track still has its file, that is used again.
    void Play();
    // Stops the sound, unless `DontstopInDisable` is set.
    void Pause();
    void ReleaseTrack();
    // Lets the sound continue at its current position, without following the object any more.
    void ReleasePool() { customData.ReleasePool(); }
    const SoundTrack& Track() const { return track_; }

    // Suppress the sounds of objects that are only created as a warm-up. Code that plays a sound for an object must first check that
    // `IsWarmupSuppressed` returns false.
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
