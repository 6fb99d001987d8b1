#pragma once

#include <filesystem>
#include <span>
#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

// All that the loopback device has mixed since this was made: what a script or a test sounded like.
class SoundRecording : public Object {
public:
    SoundRecording();

    // Left and right side by side, 48,000 of each in a second.
    std::span<const float> Heard() const { return heard_; }
    // As a WAV file of 16 bits. Throws if it can't be written.
    void Write(const std::filesystem::path& file) const;

private:
    void Take(std::span<const float> samples) { heard_.insert(heard_.end(), samples.begin(), samples.end()); }

    std::vector<float> heard_;
};

}  // namespace tallivar
