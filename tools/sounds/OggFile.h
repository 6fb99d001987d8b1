#pragma once

#include <filesystem>

#include "tools/sounds/Samples.h"

namespace tallivar {

// Ogg Vorbis files. The same samples always give the same bytes. Both throw if they can't.
void WriteOgg(const std::filesystem::path& file, const Samples& sound);
Samples ReadOgg(const std::filesystem::path& file);

}  // namespace tallivar
