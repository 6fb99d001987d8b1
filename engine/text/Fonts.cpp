#include "engine/text/Fonts.h"

#include <hb.h>

#include "engine/core/Folders.h"
#include "engine/core/Log.h"

namespace tallivar {
namespace {

struct FontFile {
    const char* name;
    int face;
};

// The Noto collections contain one font for each region. The third is simplified Chinese.
constexpr FontFile files[fontCount] = {{"SmileySans-Oblique.ttf", 0}, {"NotoSansCJK-Regular.ttc", 2}, {"NotoSansCJK-Bold.ttc", 2}};

constexpr int unitsPerEm = 4000;

// In the title typeface, "1" is half as wide as "0" by default. Without equal digits, a changing number would jitter.
constexpr hb_feature_t evenDigits = {HB_TAG('t', 'n', 'u', 'm'), 1, 0, static_cast<unsigned>(-1)};

// In the body typeface, quotation marks are as wide as a Chinese letter by default.
constexpr hb_feature_t narrowQuotes = {HB_TAG('p', 'w', 'i', 'd'), 1, 0, static_cast<unsigned>(-1)};

}  // namespace

Fonts::Fonts() : buffer_(hb_buffer_create()) {}

Fonts::~Fonts() {
    for (hb_font_t* font : fonts_) hb_font_destroy(font);
    hb_buffer_destroy(buffer_);
}

std::filesystem::path Fonts::File(Font font) { return BakedFolder() / "fonts" / files[static_cast<size_t>(font)].name; }

int Fonts::FaceIndex(Font font) { return files[static_cast<size_t>(font)].face; }

Font Fonts::Choose(Typeface face, bool bold, char32_t letter) {
    if (face == Typeface::Body) return bold ? Font::BodyBold : Font::Body;
    hb_codepoint_t glyph = 0;
    const bool known = letter < 0x7f || hb_font_get_nominal_glyph(Opened(Font::Title), letter, &glyph);
    return known ? Font::Title : Font::BodyBold;
}

std::span<const ShapedGlyph> Fonts::Shape(Font font, std::span<const char32_t> letters, bool chinese) {
    const int length = static_cast<int>(letters.size());
    hb_buffer_clear_contents(buffer_);
    hb_buffer_add_utf32(buffer_, reinterpret_cast<const uint32_t*>(letters.data()), length, 0, length);
    // Set explicitly, because the library would otherwise use the machine's locale. Chinese is shaped in the same way.
    static const hb_language_t english = hb_language_from_string("en", -1);
    hb_buffer_set_direction(buffer_, HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer_, HB_SCRIPT_LATIN);
    hb_buffer_set_language(buffer_, english);
    const bool title = font == Font::Title;
    hb_shape(Opened(font), buffer_, title ? &evenDigits : &narrowQuotes, title || !chinese ? 1 : 0);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer_, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer_, nullptr);
    constexpr float em = 1.f / unitsPerEm;
    shaped_.clear();
    for (unsigned i = 0; i < count; ++i) {
        shaped_.push_back({.id = glyphs[i].codepoint,
                           .letter = static_cast<int>(glyphs[i].cluster),
                           .advance = static_cast<float>(places[i].x_advance) * em,
                           .offset = Vec2(places[i].x_offset, places[i].y_offset) * em});
    }
    return shaped_;
}

hb_font_t* Fonts::Opened(Font font) {
    hb_font_t*& opened = fonts_[static_cast<size_t>(font)];
    if (opened) return opened;

    hb_blob_t* file = hb_blob_create_from_file(File(font).c_str());
    if (hb_blob_get_length(file) == 0) Log::Error(File(font).string() + ": this font can't be read, so its texts stay blank");
    hb_face_t* face = hb_face_create(file, static_cast<unsigned>(FaceIndex(font)));
    opened = hb_font_create(face);
    hb_font_set_scale(opened, unitsPerEm, unitsPerEm);
    hb_face_destroy(face);
    hb_blob_destroy(file);
    return opened;
}

}  // namespace tallivar
