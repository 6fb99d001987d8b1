#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/audio/Sounding.h"
#include "engine/core/FunctionRef.h"

namespace tallivar {

class SoundChannel;
struct SoundListener;

// Sound output through OpenAL. In each frame it is told what should be heard, and starts and stops its channels accordingly. So a new
// device that replaces a lost one continues at the same positions.
class SoundDevice {
public:
    // A loopback device needs no driver and no clock. It mixes into memory, exactly as much as is requested.
    enum class Kind { Speakers, Loopback };
    static constexpr int channelCount = 64;
    static constexpr int loopbackRate = 48000;

    // Opens a device. Returns null if there is none of this kind.
    static std::unique_ptr<SoundDevice> Open(Kind kind);
    ~SoundDevice();

    bool IsLoopback() const { return kind_ == Kind::Loopback; }
    bool IsConnected() const;
    void SetPaused(bool paused);

    // Plays exactly these sounds from now on. If there are more sounds than channels, the latest ones stay silent. Loops get a channel as
    // soon as one is free.
    void Present(std::span<const Sounding> soundings, const SoundListener& listener);
    // Only for a loopback device: mixes this much time and passes it on in slices of interleaved left and right samples.
    void Mix(double seconds, FunctionRef<void(std::span<const float>)> take);

private:
    struct Connection;

    SoundDevice(Kind kind, std::unique_ptr<Connection> connection);

    void KeepOrRelease(SoundChannel& channel, std::span<const Sounding> soundings);
    void Admit(const Sounding& sounding);

    Kind kind_;
    std::unique_ptr<Connection> connection_;
    std::vector<SoundChannel> channels_;
    int nextChannel_ = 0;  // used in turn, so that a free channel has time to fade out
    bool isNew_ = true;
    double framesOwed_ = 0;
};

}  // namespace tallivar
