/*
 * Drives a fixed set of OpenAL channels from the list of sounds for the current frame. Present
 * matches channels to soundings by their stretch number alone: a channel whose number is still
 * listed goes on, any other is released, and then soundings without a channel look for a free one.
 * Open makes the context current before the constructor creates the channels, because they need
 * it. For a loopback device, Mix renders the result into memory and refills the streams between
 * slices.
 */
#include "engine/audio/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <thread>

#include "engine/audio/SoundChannel.h"
#include "engine/core/SoundListener.h"

namespace tallivar {
namespace {

// The simulation of headphones is switched off, because it changes every sound. The limiter reduces the volume of loud mixes instead of
// clipping them.
constexpr ALCint speakerSettings[] = {ALC_HRTF_SOFT, ALC_FALSE, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
// clang-format off
constexpr ALCint loopbackSettings[] = {ALC_HRTF_SOFT, ALC_FALSE,
                                       ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE,
                                       ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT,
                                       ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
                                       ALC_FREQUENCY, SoundDevice::loopbackRate, 0};
// clang-format on

// The limiter is too slow for the first moment of a blow, so that many effects at once would still clip. This leaves room for them.
constexpr ALfloat overallGain = 0.84f;

// A sound that is cut off ticks. So before a pause the device plays what it has already mixed, and then the few milliseconds in which the
// new gain takes effect.
constexpr std::chrono::milliseconds fadeTime{80};

// OpenAL expects the orientation as six numbers, forward before up. Directions are mirrored in z
// like positions, so an unrotated listener looks along (0, 0, -1).
void PlaceListener(const SoundListener& listener) {
    const Vec3 position = ToOpenAL(listener.position);
    const Vec3 forward = ToOpenAL(listener.rotation * Vec3(0, 0, 1));
    const Vec3 up = ToOpenAL(listener.rotation * Vec3(0, 1, 0));
    const ALfloat orientation[] = {forward.x, forward.y, forward.z, up.x, up.y, up.z};
    alListener3f(AL_POSITION, position.x, position.y, position.z);
    alListenerfv(AL_ORIENTATION, orientation);
}

}  // namespace

struct SoundDevice::Connection {
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;

    // Either pointer may be null if Open gave up halfway. The context must not be current when it
    // is destroyed, and the device can only be closed after its contexts are gone.
    ~Connection() {
        if (context) {
            alcMakeContextCurrent(nullptr);
            alcDestroyContext(context);
        }
        if (device) alcCloseDevice(device);
    }
};

std::unique_ptr<SoundDevice> SoundDevice::Open(Kind kind) {
    const bool loopback = kind == Kind::Loopback;
    auto connection = std::make_unique<Connection>();
    connection->device = loopback ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    if (!connection->device) return nullptr;
    connection->context = alcCreateContext(connection->device, loopback ? loopbackSettings : speakerSettings);
    if (!connection->context || !alcMakeContextCurrent(connection->context)) return nullptr;
    // Listener and distance model belong to the current context, so they can't be set any earlier.
    alListenerf(AL_GAIN, overallGain);
    alDistanceModel(AL_LINEAR_DISTANCE_CLAMPED);
    return std::unique_ptr<SoundDevice>(new SoundDevice(kind, std::move(connection)));
}

// The channels are constructed in place. They can't be copied, so the vector must keep this size.
SoundDevice::SoundDevice(Kind kind, std::unique_ptr<Connection> connection)
    : kind_(kind), connection_(std::move(connection)), channels_(channelCount) {}

// Defined here because Connection and SoundChannel are incomplete in the header. Members are
// destroyed in reverse order, so the channels go before the context they live in.
SoundDevice::~SoundDevice() = default;

bool SoundDevice::IsConnected() const {
    if (IsLoopback()) return true;
    // Starts as true, so a query that leaves the value untouched counts as connected.
    ALCint connected = ALC_TRUE;
    alcGetIntegerv(connection_->device, ALC_CONNECTED, 1, &connected);
    return connected != ALC_FALSE;
}

void SoundDevice::SetPaused(bool paused) {
    if (IsLoopback()) return;
    alListenerf(AL_GAIN, paused ? 0 : overallGain);
    if (!paused) return alcDeviceResumeSOFT(connection_->device);
    // The device must still run while the gain falls, so the pause comes after the wait. This
    // blocks the calling thread for the whole fade time.
    std::this_thread::sleep_for(fadeTime);
    alcDevicePauseSOFT(connection_->device);
}

void SoundDevice::Present(std::span<const Sounding> soundings, const SoundListener& listener) {
    // All other sounds are positioned relative to the listener.
    if (std::ranges::any_of(soundings, &Sounding::inWorld)) PlaceListener(listener);
    // Comes before any admission, so that channels freed here can be used in the same frame.
    for (SoundChannel& channel : channels_) channel.Stretch() != 0 ? KeepOrRelease(channel, soundings) : channel.Rest();
    // Loops are offered in every frame, so one that found no channel gets another chance. They
    // also go first when channels are scarce.
    for (const Sounding& sounding : soundings)
        if (sounding.loop) Admit(sounding);
    // Other sounds are offered only in their first frame, since a late start would be out of
    // place. A new device is the exception: it takes up those already under way.
    for (const Sounding& sounding : soundings)
        if (!sounding.loop && (sounding.begins || isNew_)) Admit(sounding);
    isNew_ = false;
}

void SoundDevice::KeepOrRelease(SoundChannel& channel, std::span<const Sounding> soundings) {
    const auto sounding = std::ranges::find(soundings, channel.Stretch(), &Sounding::stretch);
    if (sounding == soundings.end()) {
        channel.Release();
    } else if (channel.HasRunDry() && !sounding->ends) {
        // The sounding carries the voice's current time, so the stream can start again from there.
        // This isn't done for a sound that ends within this frame anyway.
        channel.Begin(*sounding);
    } else {
        channel.Follow(*sounding);
        channel.Feed();
    }
}

void SoundDevice::Admit(const Sounding& sounding) {
    if (std::ranges::find(channels_, sounding.stretch, &SoundChannel::Stretch) != channels_.end()) return;
    // Makes at most one round. The index moves past busy channels too and wraps from 63 to 0. If
    // all are busy, the sounding is dropped without an error.
    for (int tried = 0; tried < channelCount; ++tried) {
        SoundChannel& channel = channels_[nextChannel_];
        nextChannel_ = (nextChannel_ + 1) % channelCount;
        if (channel.Stretch() != 0) continue;
        channel.Begin(sounding);
        return;
    }
}

void SoundDevice::Mix(double seconds, FunctionRef<void(std::span<const float>)> take) {
    constexpr int framesInSlice = SoundChannel::framesInPiece / 2;
    std::array<float, 2 * framesInSlice> slice;
    framesOwed_ += seconds * loopbackRate;
    // The rounding error is carried over, so it never adds up. For 1/144 s, 333.33 frames are due:
    // three calls give 333, 334 and 333, together exactly 1000.
    int frames = static_cast<int>(std::lround(framesOwed_));
    framesOwed_ -= frames;

    while (frames > 0) {
        const int now = std::min(frames, framesInSlice);
        alcRenderSamplesSOFT(connection_->device, slice.data(), now);
        take(std::span(slice).first(2 * now));
        frames -= now;
        if (frames == 0) break;
        // A long request would otherwise drain the streams. 5000 frames are mixed as 2048, 2048
        // and 904, with a refill after the first two slices; after the last one, that is left to
        // Present.
        for (SoundChannel& channel : channels_) channel.Feed();
    }
}

}  // namespace tallivar
