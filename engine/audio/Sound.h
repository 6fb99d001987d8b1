#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields/Asset.h"

namespace tallivar {

// Something a Voice can play: a knock, a piece of music. Its address is its file's name: "UIClick".
class Sound : public Asset {
public:
    enum class State { Unloaded, Loaded, Failed };
    // Longer sounds are decoded bit by bit while they play.
    static constexpr double longestDecodedAtOnce = 3;

    void Read(const AssetFile& file, std::string bytes) override;
    // From the bytes of an Ogg Vorbis file; throws if they are none.
    void SetFile(std::string bytes);

    // What it is. Only mono sounds can be placed in the world.
    double Length() const { return rate_ > 0 ? static_cast<double>(frames_) / rate_ : 0; }
    int Channels() const { return channels_; }
    int Rate() const { return rate_; }
    bool IsStreamed() const { return Length() > longestDecodedAtOnce; }

    // Its samples. Loading ends inside the call, and answers whether they are there; playing loads them if need be.
    // Unloading doesn't disturb what sounds already.
    State GetState() const { return state_; }
    bool Load();
    void Unload();

    // For the device: the samples of a short sound that is loaded, and the file to stream a long one from.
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
