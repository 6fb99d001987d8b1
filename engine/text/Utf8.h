#pragma once

#include <string>
#include <string_view>

namespace tallivar {

// Removes the first character from a text and returns it. The text must not be empty. Invalid bytes give U+FFFD.
char32_t TakeLetter(std::string_view& text);

void AppendLetter(std::string& text, char32_t letter);

std::u32string ToLetters(std::string_view text);
std::string ToUtf8(std::u32string_view letters);

}  // namespace tallivar
