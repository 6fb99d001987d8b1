/*
 * Gathers the samples that the mixer announces through onMixed and writes them as a WAV file. For
 * scripts, the callback at the end shares ownership of the recording and so keeps it alive until
 * then.
 */
#include "engine/audio/SoundRecording.h"

#include <cstdint>
#include <fstream>
#include <stdexcept>

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundDevice.h"
#include "engine/core/The.h"
#include "engine/core/script/Script.h"

namespace tallivar {
namespace {

template <class Number>
void Put(std::ostream& out, Number number) {
    // WAV stores the lowest byte first, and shifting ensures this on any machine: 48000 is 0xbb80
    // and becomes 80 bb 00 00.
    for (std::size_t byte = 0; byte < sizeof number; ++byte) out.put(static_cast<char>(number >> (8 * byte)));
}

// listen FILE: records from here to the end of the script.
void Listen(Script& script) {
    script.AtEnd([file = script.Word(), recording = std::make_shared<SoundRecording>()] { recording->Write(file); });
}
SCRIPT_LINE("listen", Listen);

}  // namespace

SoundRecording::SoundRecording() { The<Mixer>().onMixed.Add(this, &SoundRecording::Take); }

void SoundRecording::Write(const std::filesystem::path& file) const {
    constexpr std::uint16_t plainSamples = 1, channels = 2, bits = 16, bytesInFrame = channels * bits / 8;
    constexpr std::uint32_t formatSize = 16, restOfHeader = 36, rate = SoundDevice::loopbackRate;
    // Each sample shrinks from a float to two bytes, so a second with its 96,000 samples takes
    // 192,000 bytes.
    const auto dataSize = static_cast<std::uint32_t>(heard_.size() * bits / 8);

    std::ofstream out(file, std::ios::binary);
    Put(out << "RIFF", restOfHeader + dataSize);
    Put(out << "WAVEfmt ", formatSize);
    Put(out, plainSamples);
    Put(out, channels);
    Put(out, rate);
    Put(out, rate * bytesInFrame);
    Put(out, bytesInFrame);
    Put(out, bits);
    Put(out << "data", dataSize);
    // Samples may exceed 1 and would overflow 16 bits without the clamp. 1 becomes 32767 and -1
    // becomes -32767.
    for (const float sample : heard_) Put(out, static_cast<std::int16_t>(RoundToInt(Clamp(sample, -1.f, 1.f) * INT16_MAX)));
    // A stream stays in its failed state, so this one check also catches a failed opening or an
    // earlier write.
    if (!out.flush()) throw std::runtime_error("cannot write " + file.string());
}

}  // namespace tallivar
