#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/audio/Sound.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Voice;
struct Sounding;

// A handle to a sound that is playing. Once the sound has ended or its voice plays another one, the handle is false and does nothing.
// Voices are pooled, so a late Stop can't end another sound.
class Playing {
public:
    Playing() = default;

    // The voice that plays the sound. Null unless the sound is playing or paused.
    Voice* GetVoice() const;
    explicit operator bool() const { return GetVoice() != nullptr; }

    void Stop() const;
    void Pause() const;
    void Resume() const;

private:
    friend class Voice;
    Playing(Voice& voice, std::uint64_t number);

    Ref<Voice> voice_;
    std::uint64_t number_ = 0;
};

// Plays one sound at a time.
//
// Voices run in real time, independent of the time scale. They measure the time themselves, so a sound ends in the same frame on every
// machine, audible or not. Disabling the voice or deactivating its object stops it, and no sound can start until it is enabled again.
class Voice : public Component {
public:
    // Settings that may be changed while a sound is playing. The audible volume is "volume" multiplied by the current fade, limited to 0 to
    // 1.
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool muted = false;
    // If set, a mono sound comes from its object's position: at full volume up to "nearest" metres, decreasing linearly to nothing at
    // "farthest".
    bool inWorld = false;
    float nearest = 1;
    float farthest = 500;

    // Sets the sound that Play starts. If one is playing, it is stopped, even if it is the same.
    void SetSound(AssetRef<Sound> sound);
    const AssetRef<Sound>& GetSound() const { return main_.sound; }

    // Plays the sound from the position Time(). If it is already playing, it starts again from its beginning.
    Playing Play();
    // Stops all sounds, those from PlayOnce too. The position returns to the start.
    void Stop();
    void Pause();
    void Resume();
    // Plays another sound in addition, at this fraction of the voice's volume. If the voice is paused, this sound is paused too.
    void PlayOnce(AssetRef<Sound> sound, float share = 1);

    // Whether any sound is playing and not paused. This is already true right after the call that starts it. Sounds from PlayOnce count
    // too.
    bool IsPlaying() const { return IsUnderWay() && !paused_; }
    bool IsPaused() const { return paused_; }
    float Time() const { return static_cast<float>(main_.time); }
    void SetTime(float seconds);

    // Changes the volume gradually by a separate factor, so "volume" can still be set meanwhile. The factor is 1 for each new sound: Stop,
    // Play and SetSound reset it. They also drop the callback of a fade that is still running, as does a new fade. With 0 seconds the
    // change takes effect at once. To fade in: Play(), Fade(0, 0), Fade(1, seconds).
    void Fade(float to, float seconds, std::function<void()> done = {});
    float HeardVolume() const;

    void OnDisabled() override { Stop(); }
    static void Describe(Fields<Voice>& f);

private:
    friend class Mixer;
    friend class Playing;

    // A sound and its current position.
    struct Playback {
        AssetRef<Sound> sound;
        double time = 0;
        float share = 1;
        std::uint64_t stretch = 0;  // identifies the uninterrupted period of playing; 0 requests a new one from the mixer
    };
    struct FadeState {
        float factor = 1;
        float from = 1, to = 1;
        double seconds = 0, elapsed = 0;  // 0 seconds: no fade is running
        std::function<void()> done;
    };

    bool CanSound() const;
    bool IsUnderWay() const { return play_ != 0 || !extras_.empty(); }
    bool IsFading() const { return fade_.seconds > 0; }
    void EndFade();
    void JoinMixer();

    // Continue the fade and the sounds. Called by the mixer once a frame.
    void AdvanceFade(double seconds);
    void AdvanceSounds(double seconds, std::vector<Sounding>& heard);
    bool Advance(Playback& playback, bool loops, double seconds, std::vector<Sounding>& heard);

    Playback main_;
    std::vector<Playback> extras_;
    FadeState fade_;
    std::uint64_t play_ = 0;  // the number of the call of Play whose sound is playing, or 0
    std::uint64_t playCount_ = 0;
    bool paused_ = false;
    bool inMixer_ = false;
};

}  // namespace tallivar
