#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/audio/Sounding.h"
#include "engine/core/FunctionRef.h"

namespace tallivar {

class SoundChannel;
struct SoundListener;

// The loudspeakers, through OpenAL. It is told in each frame what should be heard, and starts and stops its channels to match.
// So a new device that takes the place of a lost one goes on at the same places.
class SoundDevice {
public:
    // A loopback device needs no driver and no clock: it mixes into memory, exactly as much as it is asked for.
    enum class Kind { Speakers, Loopback };
    static constexpr int channelCount = 64;
    static constexpr int loopbackRate = 48000;

    // Null if there is no such device.
    static std::unique_ptr<SoundDevice> Open(Kind kind);
    ~SoundDevice();

    bool IsLoopback() const { return kind_ == Kind::Loopback; }
    bool IsConnected() const;
    void SetPaused(bool paused);

    // Of more sounds than there are channels, the late ones stay silent; loops get a channel as soon as one is free.
    void Present(std::span<const Sounding> soundings, const SoundListener& listener);
    // Loopback only: mixes the next seconds, and hands them over in slices, left and right side by side.
    void Mix(double seconds, FunctionRef<void(std::span<const float>)> take);

private:
    struct Connection;

    SoundDevice(Kind kind, std::unique_ptr<Connection> connection);

    void KeepOrRelease(SoundChannel& channel, std::span<const Sounding> soundings);
    void Admit(const Sounding& sounding);

    Kind kind_;
    std::unique_ptr<Connection> connection_;
    std::vector<SoundChannel> channels_;
    int nextChannel_ = 0;  // they take turns, so that a free one has time to ring out
    bool isNew_ = true;
    double framesOwed_ = 0;
};

}  // namespace tallivar
