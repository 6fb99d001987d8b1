/*
 * Converts colours to and from hexadecimal text, rejecting malformed input.
 */
#include "engine/core/Colour.h"

#include <charconv>
#include <cstdio>

namespace tallivar {

std::optional<Colour> Colour::Parse(std::string_view text) {
    const bool hasAlpha = text.size() == 9;
    if (!text.starts_with('#') || (text.size() != 7 && !hasAlpha)) return std::nullopt;

    uint32_t digits = 0;
    const char* end = text.data() + text.size();
    // Parsing stops at the first character that isn't a digit, so "#12g456" fails here.
    if (std::from_chars(text.data() + 1, end, digits, 16).ptr != end) return std::nullopt;
    // "#ff000080" gives the colour 0xff0000 and an alpha of 128 / 255.
    return hasAlpha ? Hex(digits >> 8).WithAlpha((digits & 255) / 255.f) : Hex(digits);
}

std::string Colour::ToText() const {
    char text[10];
    const uint32_t bytes = Packed();
    // Red is the lowest byte of the packed number, alpha the highest.
    std::snprintf(text, sizeof text, "#%02x%02x%02x%02x", bytes & 255, bytes >> 8 & 255, bytes >> 16 & 255, bytes >> 24);
    return std::string(text, bytes >> 24 == 255 ? 7 : 9);
}

}  // namespace tallivar
