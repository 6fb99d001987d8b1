#pragma once

#include <filesystem>
#include <vector>

namespace tallivar {

// Draws the waveform and spectrum of finished sounds into one picture, with their lengths and loudness. Wood looks like a few short lines,
// metal like long ones, paper and water like a cloud. A line over the full height in the middle of a sound is a click.
void DrawSoundSheet(const std::vector<std::filesystem::path>& sounds, const std::filesystem::path& picture);

}  // namespace tallivar
