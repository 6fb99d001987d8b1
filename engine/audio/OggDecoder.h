#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

namespace tallivar {

// Decodes an Ogg Vorbis file in memory. The bytes must outlive the decoder.
class OggDecoder {
public:
    // Opens a file that is already in memory. Throws if the bytes aren't an Ogg Vorbis file, or if it is neither mono nor stereo.
    explicit OggDecoder(std::string_view bytes);
    ~OggDecoder();

    // Properties of the file. A frame is one sample for each channel.
    int Channels() const { return channels_; }
    int Rate() const { return rate_; }
    std::int64_t Frames() const { return frames_; }

    // Decodes into the buffer until it is full or the file ends. Returns the part that was filled.
    std::span<std::int16_t> Read(std::span<std::int16_t> room);
    void Seek(std::int64_t frame);

private:
    struct File;

    std::unique_ptr<File> file_;
    int channels_ = 0;
    int rate_ = 0;
    std::int64_t frames_ = 0;
};

}  // namespace tallivar
