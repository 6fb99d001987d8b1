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

// The two kinds of letters. Both have Latin and Chinese, so a line never changes its face.
enum class Typeface : uint8_t { Title, Body };

// A file of letters. The title face is heavy as it is and has no bold cut.
enum class Font : uint8_t { Title, Body, BodyBold };
inline constexpr size_t fontCount = 3;

// One shape of a font, as it stands in a run of text. Lengths are in ems.
struct ShapedGlyph {
    uint32_t id = 0;
    int letter = 0;  // the first of the letters it shows
    float advance = 0;
    Vec2 offset{0};
};

// The game's fonts as measures. Nothing here is hinted or knows of pixels, so a text is equally wide on every screen.
class Fonts {
public:
    Fonts();
    ~Fonts();
    Fonts(const Fonts&) = delete;
    Fonts& operator=(const Fonts&) = delete;

    // Where a font is kept, and which face of that file it is.
    static std::filesystem::path File(Font font);
    static int FaceIndex(Font font);

    // The font that shows a letter. What the title face lacks comes from the bold body.
    Font Choose(Typeface face, bool bold, char32_t letter);

    // Heights in ems.
    static float LineBox(Typeface face) { return face == Typeface::Title ? 1.2f : 1.28f; }
    static constexpr float capitalHeight = 0.74f;

    // The shapes for a run of letters, from left to right. They hold until the next call.
    std::span<const ShapedGlyph> Shape(Font font, std::span<const char32_t> letters);

private:
    hb_font_t* Opened(Font font);

    std::array<hb_font_t*, fontCount> fonts_{};
    hb_buffer_t* buffer_;
    std::vector<ShapedGlyph> shaped_;
};

}  // namespace tallivar
