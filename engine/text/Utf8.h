#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// Takes the first letter off a text that isn't empty. A byte that starts no letter gives U+FFFD.
char32_t TakeLetter(std::string_view& text);

void AppendLetter(std::string& text, char32_t letter);

std::u32string ToLetters(std::string_view text);
std::string ToUtf8(std::u32string_view letters);

}  // namespace tallivar
