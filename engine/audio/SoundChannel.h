#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/audio/OggDecoder.h"
#include "engine/audio/Sounding.h"

namespace tallivar {

// OpenAL's z points out of the picture, ours into it. Without this, left and right would be swapped.
inline Vec3 ToOpenAL(Vec3 ours) { return {ours.x, ours.y, -ours.z}; }

// One of the places in which the device can sound: an OpenAL source with its buffers. It must not outlive the device's context.
class SoundChannel {
public:
    // What one buffer of a streamed sound holds.
    static constexpr int framesInPiece = 4096;

    SoundChannel();
    ~SoundChannel();
    SoundChannel(const SoundChannel&) = delete;
    SoundChannel& operator=(const SoundChannel&) = delete;

    // The stretch that it plays; 0 if it is free.
    std::uint64_t Stretch() const { return stretch_; }

    void Begin(const Sounding& sounding);
    // Takes over what may change while a sound plays.
    void Follow(const Sounding& sounding);
    // Decodes more of a streamed sound.
    void Feed();
    // Becomes free. A sound that has come to its end by itself is left to ring out: a real device is a little behind the game.
    void Release();
    // A stream that was not fed in time has stopped short of its end.
    bool HasRunDry() const;

private:
    // Enough for a frame that takes more than a second.
    static constexpr int pieces = 16;

    // What the source is told of a sound while it plays.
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
    std::optional<Setting> setting_;

    // While it streams. The buffers are used in turn.
    AssetRef<Sound> streamed_;
    std::optional<OggDecoder> decoder_;
    int nextBuffer_ = 0;
    int queued_ = 0;
};

}  // namespace tallivar
