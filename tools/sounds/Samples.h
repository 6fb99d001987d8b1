#pragma once

#include <cstddef>
#include <vector>

namespace tallivar {

// A sound in memory, with one or two channels. The samples of a frame are side by side, and full scale is 1.
struct Samples {
    static constexpr int rate = 48000;

    int channels = 1;
    std::vector<float> values;

    // Lengths in frames, which have one sample for each channel, and in seconds.
    static std::size_t FramesIn(double seconds);
    std::size_t Frames() const { return values.size() / channels; }
    double Seconds() const { return static_cast<double>(Frames()) / rate; }

    // The highest peak of the sound or of a part of it, in dB relative to full scale.
    double Peak() const { return PeakBetween(0, Frames()); }
    double PeakBetween(std::size_t firstFrame, std::size_t endFrame) const;
    // The highest momentary loudness in LUFS after the game's mixer. The integrated value of a short sound would be minus infinity.
    double Loudness() const;

    void Amplify(double decibels);
    // Removes the end of the sound from where everything is quieter than this level.
    void TrimBelow(double decibels);
    // Mixes what still sounds after this many seconds into the beginning, as if the loop had been played before.
    void FoldIntoLoop(double seconds);
    // Moves the last seconds of a loop to its beginning.
    void BeginEarlier(double seconds);
};

}  // namespace tallivar
