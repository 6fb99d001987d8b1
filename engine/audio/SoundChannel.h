#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/audio/OggDecoder.h"
#include "engine/audio/Sounding.h"

namespace tallivar {

// Converts a position to OpenAL's coordinates. Its z axis points out of the picture, ours into it. Otherwise left and right would be
// swapped.
inline Vec3 ToOpenAL(Vec3 ours) { return {ours.x, ours.y, -ours.z}; }

// A channel of the device: an OpenAL source with its buffers. It must not outlive the device's context.
class SoundChannel {
public:
    // The number of samples for each speaker in one buffer of a streamed sound.
    static constexpr int framesInPiece = 4096;

    SoundChannel();
    ~SoundChannel();
    SoundChannel(const SoundChannel&) = delete;
    SoundChannel& operator=(const SoundChannel&) = delete;

    // Identifies the period of playing for which the channel is used: see Sounding::stretch. 0 if the channel is free.
    std::uint64_t Stretch() const { return stretch_; }

    void Begin(const Sounding& sounding);
    // Updates volume, position and everything else that may change while a sound plays.
    void Follow(const Sounding& sounding);
    // Decodes the next part of a streamed sound.
    void Feed();
    // Frees the channel. A sound that has reached its end isn't cut off, because a real device is slightly behind the game. Any other
    // one fades out within a frame, because a sudden end would click.
    void Release();
    // Called once a frame while the channel is free.
    void Rest();
    // True if a stream has stopped before its end because it wasn't decoded in time.
    bool HasRunDry() const;

private:
    // The number of buffers for a streamed sound. They last long enough for a frame that takes more than a second.
    static constexpr int pieces = 16;

    // The properties of the source that may change while it plays.
    struct Setting {
        float gain, pitch;
        bool repeats, placed;
        Vec3 position;
        float nearest, farthest;

        bool operator==(const Setting&) const = default;
    };

    void Apply(const Setting& setting);
    void Clear();
    void BeginWhole(Sound& sound, std::int64_t frame);
    void BeginStream(const AssetRef<Sound>& sound, std::int64_t frame);
    bool QueuePiece();

    unsigned source_ = 0;
    std::array<unsigned, pieces> buffers_{};
    std::uint64_t stretch_ = 0;
    bool loops_ = false;
    bool ends_ = false;
    int fadingFrames_ = 0;
    std::optional<Setting> setting_;

    // Only used for a streamed sound. Its buffers are filled in turn.
    AssetRef<Sound> streamed_;
    std::optional<OggDecoder> decoder_;
    int nextBuffer_ = 0;
    int queued_ = 0;
};

}  // namespace tallivar
