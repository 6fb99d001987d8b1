#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// Returns sixteen hexadecimal digits, which are practically never the same for two different texts.
std::string Checksum(std::string_view bytes);

}  // namespace tallivar
