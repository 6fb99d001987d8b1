#pragma once

#include <filesystem>
#include <vector>

namespace tallivar {

// Draws wave and spectrum of baked sounds on one sheet, each with its length and loudness.
// Wood shows as a few short lines, metal as long ones, paper and water as a cloud. A line over the full height in mid-sound is a click.
void DrawSoundSheet(const std::vector<std::filesystem::path>& sounds, const std::filesystem::path& picture);

}  // namespace tallivar
