#pragma once

#include <cstddef>
#include <vector>

namespace tallivar {

// A sound in memory: frames of one or two channels, side by side, with full scale at 1.
struct Samples {
    static constexpr int rate = 48000;

    int channels = 1;
    std::vector<float> values;

    // Size.
    static std::size_t FramesIn(double seconds);
    std::size_t Frames() const { return values.size() / channels; }
    double Seconds() const { return static_cast<double>(Frames()) / rate; }

    // Measures, in dB below full scale.
    double Peak() const { return PeakBetween(0, Frames()); }
    double PeakBetween(std::size_t firstFrame, std::size_t endFrame) const;
    // The highest momentary loudness in LUFS, as it leaves the mixer. The integrated value of a short sound would be minus infinity.
    double Loudness() const;

    // Cutting and levelling.
    void Amplify(double decibels);
    // Cuts off the end where nothing rises above this level any more.
    void TrimBelow(double decibels);
    // Adds what rings on after so many seconds to the beginning, as if the loop had been played before.
    void FoldIntoLoop(double seconds);
    // Moves the last seconds of a loop to its front.
    void BeginEarlier(double seconds);
};

}  // namespace tallivar
