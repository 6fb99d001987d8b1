/*
 * Checks text one character at a time. MendUtf8 copies what Utf8Length accepts and otherwise skips
 * a single byte, so that a valid character right after a broken one survives.
 */
#include "engine/core/text/MendUtf8.h"

#include <algorithm>

namespace tallivar {

std::size_t Utf8Length(std::string_view text) {
    const auto lead = static_cast<unsigned char>(text[0]);
    if (lead < 0x80) return 1;
    const std::size_t length = lead >= 0xF8 ? 0 : lead >= 0xF0 ? 4 : lead >= 0xE0 ? 3 : lead >= 0xC0 ? 2 : 0;
    if (length == 0 || length > text.size()) return 0;

    // Keeps the payload bits of the first byte: for C3 A9 this is 3, and the loop makes it 3 << 6
    // | 0x29 = 0xE9.
    char32_t letter = lead & (0x7F >> length);
    for (const unsigned char byte : text.substr(1, length - 1)) {
        if ((byte & 0xC0) != 0x80) return 0;
        letter = letter << 6 | (byte & 0x3F);
    }
    // The smallest letter that needs each length, so that C0 80, a zero spread over two bytes, is
    // malformed.
    constexpr char32_t lowest[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool surrogate = letter >= 0xD800 && letter <= 0xDFFF;
    return letter < lowest[length] || letter > 0x10FFFF || surrogate ? 0 : length;
}

std::string MendUtf8(std::string_view text) {
    std::string mended;
    while (!text.empty()) {
        const std::size_t length = Utf8Length(text);
        mended += length > 0 ? text.substr(0, length) : "\uFFFD";
        text.remove_prefix(std::max<std::size_t>(length, 1));
    }
    return mended;
}

}  // namespace tallivar
