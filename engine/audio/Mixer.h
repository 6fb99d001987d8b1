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

// Where all voices meet: The<Mixer>(). Once a frame it lets their time pass and tells the device what is to be heard.
//
// The device is the system's default one, opened at the first sound. In scripts, in tests and without a sound card it is a loopback device
// instead, which mixes exactly each frame's own time, as long as "onMixed" has listeners.
class Mixer : public Object {
public:
    Mixer();
    ~Mixer() override;

    // What the loopback device has mixed: left and right side by side, 48,000 of each in a second.
    Event<std::span<const float>> onMixed;

    void PlayFrame(double seconds);
    // Closes the device, as happens when it is unplugged. The next frame opens the default one, and all sounds go on where they were.
    void DropDevice();
    // Heard or not.
    int VoiceCount() const { return static_cast<int>(voices_.size()); }

private:
    friend class Voice;

    // A voice stays until it has nothing left to play or to fade.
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
    bool fellBehind_ = false;  // The loopback device wasn't mixed while it had no listener; the next listener needs a new one.
    bool hadSpeakers_ = false;
    double secondsWithoutSpeakers_ = 0;
};

}  // namespace tallivar
