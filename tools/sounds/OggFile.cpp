/*
 * Encodes interleaved samples as Ogg Vorbis and decodes such files again. WriteOgg hands the sound
 * to an Encoder in slices. Each slice goes through libvorbis, which turns it into packets, and
 * these wait in the Ogg stream until Finish flushes them as pages into one string. Only then is
 * the file written. The headers have to enter the stream before any sound, so the constructor
 * writes them.
 */
#include "tools/sounds/OggFile.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisenc.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <stdexcept>
#include <string>

#include "tools/sounds/Workbench.h"

namespace tallivar {
namespace {

constexpr float quality = 0.5f;
constexpr int streamNumber = 1;  // usually random, which would make every build differ
constexpr int framesAtOnce = 4096;

class Encoder {
public:
    explicit Encoder(int channels) {
        vorbis_info_init(&info_);
        if (vorbis_encode_init_vbr(&info_, channels, Samples::rate, quality) != 0)
            throw std::runtime_error("the encoder refuses its settings");
        vorbis_analysis_init(&state_, &info_);
        vorbis_block_init(&state_, &block_);
        ogg_stream_init(&stream_, streamNumber);
        WriteHeaders();
    }
    // Clears in the reverse order of the set-up, because the block refers to the state, and the
    // state to the info.
    ~Encoder() {
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&state_);
        vorbis_info_clear(&info_);
    }
    // A copy would share the memory of libvorbis and libogg, and both destructors would free it.
    Encoder(const Encoder&) = delete;
    Encoder& operator=(const Encoder&) = delete;

    void Add(const float* values, int frames) {
        // libvorbis lends a buffer with an array for each channel, so the interleaved values are
        // sorted into them here. Encode then tells it how many frames were filled in.
        float** channels = vorbis_analysis_buffer(&state_, frames);
        for (int frame = 0; frame < frames; ++frame)
            for (int channel = 0; channel < info_.channels; ++channel) channels[channel][frame] = *values++;
        Encode(frames);
    }

    // Zero frames mark the end of the stream for libvorbis, which then gives out its remaining
    // blocks. Nothing can be added after that.
    const std::string& Finish() {
        Encode(0);
        WritePages();
        return bytes_;
    }

private:
    void WriteHeaders() {
        vorbis_comment comment;
        vorbis_comment_init(&comment);
        ogg_packet headers[3];
        vorbis_analysis_headerout(&state_, &comment, &headers[0], &headers[1], &headers[2]);
        for (ogg_packet& header : headers) ogg_stream_packetin(&stream_, &header);
        vorbis_comment_clear(&comment);
        WritePages();  // the sound must begin on a page of its own
    }

    void Encode(int frames) {
        vorbis_analysis_wrote(&state_, frames);
        // A block comes out only when enough frames have gathered, so a call may give none or
        // several. The rest stays in the state for the next call.
        while (vorbis_analysis_blockout(&state_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&state_, &packet) == 1;) ogg_stream_packetin(&stream_, &packet);
        }
    }

    void WritePages() {
        // Flushing gives out pages even if they aren't full, until no packet is left waiting.
        for (ogg_page page; ogg_stream_flush(&stream_, &page) != 0;) {
            bytes_.append(page.header, page.header + page.header_len);
            bytes_.append(page.body, page.body + page.body_len);
        }
    }

    vorbis_info info_{};
    vorbis_dsp_state state_{};
    vorbis_block block_{};
    ogg_stream_state stream_{};
    std::string bytes_;
};

}  // namespace

void WriteOgg(const std::filesystem::path& file, const Samples& sound) {
    Encoder encoder(sound.channels);
    // 10000 frames are added as 4096, 4096 and 1808. An empty sound skips the loop and gets only
    // headers and an end.
    for (std::size_t frame = 0; frame < sound.Frames(); frame += framesAtOnce)
        encoder.Add(&sound.values[frame * sound.channels], static_cast<int>(std::min<std::size_t>(framesAtOnce, sound.Frames() - frame)));
    WriteWholeFile(file, encoder.Finish());
}

Samples ReadOgg(const std::filesystem::path& file) {
    OggVorbis_File ogg;
    if (ov_fopen(file.c_str(), &ogg) != 0) throw std::runtime_error("cannot read " + file.string());
    Samples sound{ov_info(&ogg, -1)->channels, {}};
    float** channels = nullptr;
    // A call may return fewer frames than asked for, so the count it returns is what is copied.
    // The channel arrays belong to the decoder and are replaced by the next call.
    for (long frames; (frames = ov_read_float(&ogg, &channels, framesAtOnce, nullptr)) > 0;)
        for (long frame = 0; frame < frames; ++frame)
            for (int channel = 0; channel < sound.channels; ++channel) sound.values.push_back(channels[channel][frame]);
    ov_clear(&ogg);
    return sound;
}

}  // namespace tallivar
