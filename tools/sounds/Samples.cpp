/*
 * Measures and edits interleaved samples in place. Loudness feeds a stereo copy with silence
 * around it to libebur128 in small hops and keeps the highest reading. The edits count in whole
 * frames and multiply by the channels, so that left and right never change places.
 */
#include "tools/sounds/Samples.h"

#include <ebur128.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace tallivar {
namespace {

// Each speaker gets a mono sound from the middle this much below its file.
constexpr double monoInMixer = -4.5;
constexpr double meterWindow = 0.4;
constexpr double meterHop = 0.02;

// Converts decibels to a factor for amplitudes: 20 dB is 10, and -20 dB is 0.1.
float Factor(double decibels) { return static_cast<float>(std::pow(10.0, decibels / 20)); }

// Both speakers' share of a sound, with a meter's window of silence before and after it.
std::vector<float> AsHeard(const Samples& sound) {
    // FramesIn gives 19200 frames for 0.4 seconds, and twice that is the number of values in
    // stereo. The silence lets the window slide fully onto and off a sound that is shorter than
    // itself.
    const std::size_t silence = 2 * Samples::FramesIn(meterWindow);
    const float share = sound.channels == 1 ? Factor(monoInMixer) : 1;
    std::vector<float> heard(silence);
    // A mono value is inserted twice, a stereo value once, so the result is always stereo.
    for (float value : sound.values) heard.insert(heard.end(), 2 / sound.channels, value * share);
    heard.resize(heard.size() + silence);
    return heard;
}

}  // namespace

std::size_t Samples::FramesIn(double seconds) { return static_cast<std::size_t>(std::llround(seconds * rate)); }

// The end may lie beyond the sound. A part without samples, or with silence only, gives minus
// infinity.
double Samples::PeakBetween(std::size_t firstFrame, std::size_t endFrame) const {
    float peak = 0;
    for (std::size_t i = firstFrame * channels; i < std::min(endFrame, Frames()) * channels; ++i)
        peak = std::max(peak, std::abs(values[i]));
    return 20 * std::log10(peak);
}

double Samples::Loudness() const {
    const auto destroy = [](ebur128_state* state) { ebur128_destroy(&state); };
    const std::unique_ptr<ebur128_state, decltype(destroy)> meter(ebur128_init(2, rate, EBUR128_MODE_M));
    const std::vector<float> heard = AsHeard(*this);
    const std::size_t hop = FramesIn(meterHop);
    double highest = -HUGE_VAL;
    // A hop is 960 frames, so the window of 0.4 seconds is read at 20 positions along its own
    // length, and a short peak is not missed between them.
    for (std::size_t frame = 0; frame + hop <= heard.size() / 2; frame += hop) {
        double momentary = -HUGE_VAL;
        ebur128_add_frames_float(meter.get(), &heard[2 * frame], hop);
        ebur128_loudness_momentary(meter.get(), &momentary);
        highest = std::max(highest, momentary);
    }
    return highest;
}

void Samples::Amplify(double decibels) {
    const float factor = Factor(decibels);
    for (float& value : values) value *= factor;
}

void Samples::TrimBelow(double decibels) {
    const float floor = Factor(decibels);
    const auto last = std::find_if(values.rbegin(), values.rend(), [&](float value) { return std::abs(value) > floor; });
    // Rounds up to whole frames. If the last loud value in stereo has index 4, 5 values remain,
    // which makes 3 frames or 6 values. If nothing is loud enough, the sound becomes empty.
    const std::size_t frames = (values.rend() - last + channels - 1) / channels;
    values.resize(frames * channels);
}

void Samples::FoldIntoLoop(double seconds) {
    const std::size_t size = FramesIn(seconds) * channels;
    // With a loop of 8 seconds, what sounds at 9 is added at 1. A tail longer than the loop wraps
    // around several times, and a recording that is too short is filled up with silence.
    for (std::size_t i = size; i < values.size(); ++i) values[i % size] += values[i];
    values.resize(size);
}

void Samples::BeginEarlier(double seconds) {
    // A lead-in of 0.03 seconds moves the last 1440 frames to the front. The length stays the
    // same, and 0 changes nothing. The lead-in must not be longer than the sound.
    std::rotate(values.begin(), values.end() - static_cast<std::ptrdiff_t>(FramesIn(seconds) * channels), values.end());
}

}  // namespace tallivar
