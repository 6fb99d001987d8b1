#include "engine/text/Utf8.h"

#include <unicode/utf8.h>

namespace tallivar {

char32_t TakeLetter(std::string_view& text) {
    const auto* bytes = reinterpret_cast<const uint8_t*>(text.data());
    const auto length = static_cast<int32_t>(text.size());
    int32_t used = 0;
    UChar32 letter = 0;
    U8_NEXT_OR_FFFD(bytes, used, length, letter);
    text.remove_prefix(static_cast<size_t>(used));
    return static_cast<char32_t>(letter);
}

void AppendLetter(std::string& text, char32_t letter) {
    char bytes[U8_MAX_LENGTH];
    size_t length = 0;
    U8_APPEND_UNSAFE(bytes, length, letter);
    text.append(bytes, length);
}

std::u32string ToLetters(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) letters += TakeLetter(text);
    return letters;
}

std::string ToUtf8(std::u32string_view letters) {
    std::string text;
    for (const char32_t letter : letters) AppendLetter(text, letter);
    return text;
}

}  // namespace tallivar
