#pragma once

#include <string_view>

namespace tallivar {

// Whether a sound file with this name is being played.
bool IsHeard(std::string_view sound);

}  // namespace tallivar
