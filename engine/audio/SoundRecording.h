#pragma once

#include <filesystem>
#include <span>
#include <vector>

#include "engine/core/Object.h"

namespace tallivar {

// Records the output of the loopback device from its creation on, for scripts and tests.
class SoundRecording : public Object {
public:
    SoundRecording();

    // The recorded samples: left and right in turn, 48,000 of each in a second.
    std::span<const float> Heard() const { return heard_; }
    // Writes a 16-bit WAV file. Throws if that fails.
    void Write(const std::filesystem::path& file) const;

private:
    void Take(std::span<const float> samples) { heard_.insert(heard_.end(), samples.begin(), samples.end()); }

    std::vector<float> heard_;
};

}  // namespace tallivar
