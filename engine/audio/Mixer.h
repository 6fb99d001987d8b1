#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/audio/Sounding.h"
#include "engine/core/Event.h"

namespace tallivar {

class SoundDevice;
class Voice;

// Updates all voices once a frame and tells the device what should be heard: The<Mixer>().
//
// The device is the system's default one, and is opened with the first sound. In scripts, in tests and without a sound card, a loopback
// device is used instead. While "onMixed" has listeners, it mixes exactly the time of each frame.
class Mixer : public Object {
public:
    Mixer();
    ~Mixer() override;

    // The output of the loopback device: interleaved left and right samples, 48,000 of each in a second.
    Event<std::span<const float>> onMixed;
    // Raised when a sound begins, and when it continues after a pause or a jump in time.
    Event<const Sounding&> onBegun;

    void PlayFrame(double seconds);
    // Closes the device, as happens when it is unplugged. The next frame opens the default one, and all sounds continue where they were.
    void DropDevice();
    // The number of active voices, audible or not.
    int VoiceCount() const { return static_cast<int>(voices_.size()); }

private:
    friend class Voice;

    // Adds a voice to those that are updated. It is removed when it has nothing left to play or to fade.
    void Join(Voice& voice);
    std::uint64_t NewStretch() { return ++stretches_; }

    void AdvanceVoices(double seconds);
    void TendDevice(double seconds);
    void OpenDevice();
    void OnPaused(bool paused);

    std::vector<Ref<Voice>> voices_;
    std::vector<Sounding> heard_;
    std::uint64_t stretches_ = 0;

    std::unique_ptr<SoundDevice> device_;
    bool fellBehind_ = false;  // the loopback device wasn't mixed while there was no listener, so the next listener needs a new one
    bool hadSpeakers_ = false;
    double secondsWithoutSpeakers_ = 0;
};

}  // namespace tallivar
