#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Asset.h"

namespace tallivar {

// A sound effect or a piece of music that a Voice can play. Its address is its file's name, such as "UIClick".
class Sound : public Asset {
public:
    enum class State { Unloaded, Loaded, Failed };
    // The length in seconds up to which a sound is decoded as a whole. Longer sounds are decoded gradually while they play.
    static constexpr double longestDecodedAtOnce = 3;

    void Read(const AssetFile& file, std::string bytes) override;
    // Sets the bytes of an Ogg Vorbis file. Throws if they are invalid.
    void SetFile(std::string bytes);

    // Properties of the sound. Only those with one channel can have a position in the world.
    double Length() const { return rate_ > 0 ? static_cast<double>(frames_) / rate_ : 0; }
    int Channels() const { return channels_; }
    int Rate() const { return rate_; }
    bool IsStreamed() const { return Length() > longestDecodedAtOnce; }

    // The decoded samples. Load decodes them at once and returns whether they are available; playing loads them if necessary. Unloading
    // doesn't affect sounds that are already playing.
    State GetState() const { return state_; }
    bool Load();
    void Unload();

    // For the device: the samples of a short, loaded sound, and the file for streaming a long one.
    std::span<const std::int16_t> DecodedSamples() const { return samples_; }
    std::string_view File() const { return file_; }

private:
    std::string file_;
    std::vector<std::int16_t> samples_;
    std::int64_t frames_ = 0;
    int channels_ = 0;
    int rate_ = 0;
    State state_ = State::Unloaded;
};

}  // namespace tallivar
