#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

#include "engine/core/Math.h"

struct hb_buffer_t;
struct hb_font_t;

namespace tallivar {

// The two typefaces. Both contain Latin and Chinese letters, so a line never changes its typeface.
enum class Typeface : uint8_t { Title, Body };

// The font files. The title typeface is heavy already, so it has no bold font.
enum class Font : uint8_t { Title, Body, BodyBold };
inline constexpr size_t fontCount = 3;

// One glyph in a run of text. Lengths are in ems.
struct ShapedGlyph {
    uint32_t id = 0;
    int letter = 0;  // the index of the first letter that this glyph shows
    float advance = 0;
    Vec2 offset{0};
};

// Measures text with the game's fonts. There is no hinting and no rounding to pixels, so a text has the same width on every screen.
class Fonts {
public:
    Fonts();
    ~Fonts();
    Fonts(const Fonts&) = delete;
    Fonts& operator=(const Fonts&) = delete;

    // The font's file, and the index of the font within it.
    static std::filesystem::path File(Font font);
    static int FaceIndex(Font font);

    // The font for a letter. Letters that are missing in the title typeface are taken from the bold body font.
    Font Choose(Typeface face, bool bold, char32_t letter);

    // Heights in ems: of a line, and of a capital letter.
    static float LineBox(Typeface face) { return face == Typeface::Title ? 1.2f : 1.28f; }
    static constexpr float capitalHeight = 0.74f;

    // The glyphs for a run of letters, from left to right. Valid until the next call. Chinese texts have wider quotation marks.
    std::span<const ShapedGlyph> Shape(Font font, std::span<const char32_t> letters, bool chinese);

private:
    hb_font_t* Opened(Font font);

    std::array<hb_font_t*, fontCount> fonts_{};
    hb_buffer_t* buffer_;
    std::vector<ShapedGlyph> shaped_;
};

}  // namespace tallivar
