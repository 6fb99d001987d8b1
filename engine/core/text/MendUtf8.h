#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// The number of bytes in the letter that a text begins with, or 0 if they aren't well-formed. The text isn't empty.
std::size_t Utf8Length(std::string_view text);

// Each byte that belongs to no letter becomes U+FFFD.
std::string MendUtf8(std::string_view text);

}  // namespace tallivar
