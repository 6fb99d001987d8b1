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
    // Whether the sound plays each time that the component is enabled. A loop swells up then.
    bool startPlay = false;
    bool DontstopInDisable = false;
    AudioCustomData customData;

    // Plays the sound from the beginning. A new `audioID` takes effect once the previous sound has ended by itself or was released.
    void Play();
    // Stops the sound, so that the next `Play` begins anew. Disabling the component calls this, too. If `DontstopInDisable` is set, neither
    // a direct call nor disabling stops the sound.
    void Pause();
    void ReleaseTrack();
    // Lets the sound play on from the place where the object is now, without following it any more.
    void ReleasePool() { customData.ReleasePool(); }
    const SoundTrack& Track() const { return track_; }

    // Suppress sounds while objects are only created as a warm-up: those of `root` and all objects below it, or all sounds if it is null.
    // Code that plays a sound for an object must first check that `IsWarmupSuppressed` returns false
    static WarmupSuppressScope EnterWarmupSuppressScope(const SceneObject* root = nullptr) { return WarmupSuppressScope(root); }
    static bool IsGlobalWarmupSuppressed() { return WarmupSuppressScope::Covers(nullptr); }
    static bool IsWarmupSuppressed(const SceneObject& object) { return WarmupSuppressScope::Covers(&object); }
    static bool IsWarmupSuppressed(const Component& component) { return IsWarmupSuppressed(component.GetObject()); }

    void OnEnabled() override;
    void OnLate() override;
    void OnDisabled() override { Pause(); }
    void OnDestroyed() override { ReleaseTrack(); }
    static void Describe(Fields<PlayAudio>& f);

private:
    SoundTrack track_;
};

}  // namespace tallivar
