#pragma once

#include <filesystem>

#include "tools/sounds/Samples.h"

namespace tallivar {

// Write and read Ogg Vorbis files. The same samples always give the same bytes. Both functions throw an exception if they fail.
void WriteOgg(const std::filesystem::path& file, const Samples& sound);
Samples ReadOgg(const std::filesystem::path& file);

}  // namespace tallivar
