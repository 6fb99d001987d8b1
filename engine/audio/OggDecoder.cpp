/*
 * Decodes an Ogg Vorbis file in memory to 16-bit samples through vorbisfile. File gives the
 * library functions that read, seek and tell within the bytes, and keeps the position they share.
 * It is allocated separately because the library holds a pointer to it.
 */
#include "engine/audio/OggDecoder.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <bit>
#include <stdexcept>

namespace tallivar {

// The library reads through functions like those of <cstdio>.
struct OggDecoder::File {
    std::string_view bytes;
    std::size_t at = 0;
    OggVorbis_File ogg{};

    ~File() { ov_clear(&ogg); }

    static std::size_t Read(void* to, std::size_t size, std::size_t count, void* self) {
        File& file = *static_cast<File*>(self);
        // Near the end, copy returns fewer bytes, and at the end 0, which the library takes as the
        // end of the file. It would throw for a position beyond the end, which the clamping in
        // Seek rules out.
        const std::size_t copied = file.bytes.copy(static_cast<char*>(to), size * count, file.at);
        file.at += copied;
        return copied / size;
    }

    static int Seek(void* self, ogg_int64_t offset, int whence) {
        File& file = *static_cast<File*>(self);
        const std::size_t origin = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? file.at : file.bytes.size();
        file.at = std::clamp<ogg_int64_t>(static_cast<ogg_int64_t>(origin) + offset, 0, std::ssize(file.bytes));
        return 0;
    }

    static long Tell(void* self) { return static_cast<long>(static_cast<File*>(self)->at); }
};

OggDecoder::OggDecoder(std::string_view bytes) : file_(std::make_unique<File>()) {
    file_->bytes = bytes;
    if (ov_open_callbacks(file_.get(), &file_->ogg, nullptr, 0, {File::Read, File::Seek, nullptr, File::Tell}) != 0) {
        throw std::runtime_error("expected Ogg Vorbis");
    }
    const vorbis_info& info = *ov_info(&file_->ogg, -1);
    channels_ = info.channels;
    rate_ = static_cast<int>(info.rate);
    frames_ = ov_pcm_total(&file_->ogg, -1);
    // ov_pcm_total returns a negative number on failure, so this also refuses a file whose length
    // can't be found.
    if (channels_ > 2 || frames_ <= 0) throw std::runtime_error("expected a sound of one or two channels");
}

OggDecoder::~OggDecoder() = default;

std::span<std::int16_t> OggDecoder::Read(std::span<std::int16_t> room) {
    constexpr int bigEndian = std::endian::native == std::endian::big;
    constexpr int isSigned = 1;
    std::size_t filled = 0;
    // ov_read may return far less than asked for, so it is called until the buffer is full. It
    // counts bytes over all channels: 4096 bytes are 2048 samples, or 1024 stereo frames.
    while (filled < room.size()) {
        const std::span<std::int16_t> rest = room.subspan(filled);
        const long bytes = ov_read(&file_->ogg, reinterpret_cast<char*>(rest.data()), static_cast<int>(rest.size_bytes()), bigEndian,
                                   sizeof(std::int16_t), isSigned, nullptr);
        if (bytes <= 0) break;
        filled += bytes / sizeof(std::int16_t);
    }
    return room.first(filled);
}

void OggDecoder::Seek(std::int64_t frame) { ov_pcm_seek(&file_->ogg, std::clamp<std::int64_t>(frame, 0, frames_)); }

}  // namespace tallivar
