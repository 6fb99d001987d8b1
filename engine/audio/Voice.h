#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/audio/Sound.h"
#include "engine/core/scene/Component.h"

namespace tallivar {

class Voice;
struct Sounding;

// One play of a sound, to stop it later. Once that sound has ended or its voice plays another, this is false and does nothing: voices are
// pooled, and a late Stop must not end another play.
class Playing {
public:
    Playing() = default;

    // Its voice, for as long as the sound plays or is paused; then null.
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

// A place where one sound at a time is heard.
//
// Voices run in real time, whatever the time scale, and count it themselves: a sound ends in the same frame on every machine, heard
// or not. Switching the voice or its object off stops it, and while they are off nothing starts.
class Voice : public Component {
public:
    // All of these may change while it sounds. Heard is the volume times the fade, kept within 0 to 1.
    float volume = 1;
    float pitch = 1;
    bool loop = false;
    bool muted = false;
    // In the world a mono sound comes from its object: in full up to "nearest", then in a straight line down to nothing at "farthest".
    bool inWorld = false;
    float nearest = 1;
    float farthest = 500;

    // Stops and rewinds, also for the same sound.
    void SetSound(AssetRef<Sound> sound);
    const AssetRef<Sound>& GetSound() const { return main_.sound; }

    // From Time(); a voice that already sounds starts anew.
    Playing Play();
    // Rewinds, and ends what PlayOnce started too.
    void Stop();
    void Pause();
    void Resume();
    // On top of the rest, at this share of the voice's volume. On a paused voice it waits with the rest.
    void PlayOnce(AssetRef<Sound> sound, float share = 1);

    // True from inside the call that started it until the end, Stop or Pause. What PlayOnce started counts.
    bool IsPlaying() const { return IsUnderWay() && !paused_; }
    bool IsPaused() const { return paused_; }
    float Time() const { return static_cast<float>(main_.time); }
    void SetTime(float seconds);

    // The fade is a factor of its own, so the volume may move meanwhile. It belongs to the play: it begins at 1, and Stop, Play and
    // SetSound drop it with its callback, as a new fade drops the callback of the old. Without seconds it ends inside the call.
    // To fade in: Play(), Fade(0, 0), Fade(1, seconds).
    void Fade(float to, float seconds, std::function<void()> done = {});
    float HeardVolume() const;

    void OnDisabled() override { Stop(); }
    static void Describe(Fields<Voice>& f);

private:
    friend class Mixer;
    friend class Playing;

    // A sound and how far it has come.
    struct Playback {
        AssetRef<Sound> sound;
        double time = 0;
        float share = 1;
        std::uint64_t stretch = 0;  // given by the mixer; 0 asks for a new one
    };
    struct FadeState {
        float factor = 1;
        float from = 1, to = 1;
        double seconds = 0, elapsed = 0;  // no seconds: at rest
        std::function<void()> done;
    };

    bool CanSound() const;
    bool IsUnderWay() const { return play_ != 0 || !extras_.empty(); }
    bool IsFading() const { return fade_.seconds > 0; }
    void EndFade();
    void JoinMixer();

    // A frame, for the mixer.
    void AdvanceFade(double seconds);
    void AdvanceSounds(double seconds, std::vector<Sounding>& heard);
    bool Advance(Playback& playback, bool loops, double seconds, std::vector<Sounding>& heard);

    Playback main_;
    std::vector<Playback> extras_;
    FadeState fade_;
    std::uint64_t play_ = 0;  // the number of the play that is under way, or 0
    std::uint64_t playCount_ = 0;
    bool paused_ = false;
    bool inMixer_ = false;
};

}  // namespace tallivar
