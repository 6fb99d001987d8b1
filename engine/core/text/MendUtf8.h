#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// The length in bytes of the text's first UTF-8 character, or 0 if it is malformed. The text must not be empty.
std::size_t Utf8Length(std::string_view text);

// Replaces each byte that is part of no valid character by U+FFFD.
std::string MendUtf8(std::string_view text);

}  // namespace tallivar
