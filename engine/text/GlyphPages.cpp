/*
 * Draws glyphs with FreeType as 8-bit coverage and gives each image a place on a page. Find looks
 * up the request's key in a hash table; on a miss, Add lets Draw rasterise the glyph and Reserve
 * pick a shelf for it. The pixels wait in freshPixels_, in the order of fresh_, until TakeFresh
 * hands them over. Once an image finds no room, its blank is stored too, so it can't appear until
 * Clear has emptied the table.
 */
#include "engine/text/GlyphPages.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <utility>

namespace tallivar {
namespace {

// FreeType measures in 64ths of a pixel.
FT_Pos Fixed(float pixels) { return static_cast<FT_Pos>(pixels * 64 + 0.5f); }

// Never 0.
inline uint64_t KeyOf(const GlyphRequest& request) {
    // Sizes are rounded to eighths of a pixel, so 30 and 30.05 both give 240 and share the image
    // that is drawn first. The id must stay below 65536 and the quarter below 16, or they would
    // run into the neighbouring fields.
    const auto eighths = [](float pixels) { return static_cast<uint64_t>(static_cast<int>(pixels * 8 + 0.5f) & 0xffff); };
    return uint64_t{1} << 63 | eighths(request.outline) << 40 | eighths(request.size) << 24 | static_cast<uint64_t>(request.font) << 20 |
           static_cast<uint64_t>(request.quarter) << 16 | request.id;
}

struct GlyphDeleter {
    void operator()(FT_Glyph glyph) const { FT_Done_Glyph(glyph); }
};

// Skipped if the size is unchanged, because setting it takes nearly as long as drawing a glyph.
bool UseSize(FT_Face face, float pixels) {
    const bool hasIt = face->size->metrics.y_scale == FT_DivFix(Fixed(pixels), face->units_per_EM);
    return hasIt || FT_Set_Char_Size(face, 0, Fixed(pixels), 72, 72) == 0;
}

// Draws the glyph. Returns null if the font can't draw it.
std::unique_ptr<FT_GlyphRec, GlyphDeleter> Rasterise(FT_Face face, FT_Stroker stroker, const GlyphRequest& request) {
    FT_Glyph glyph = nullptr;
    if (!face || !UseSize(face, request.size) || FT_Load_Glyph(face, request.id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
        FT_Get_Glyph(face->glyph, &glyph)) {
        return nullptr;
    }
    if (request.outline > 0) {
        FT_Stroker_Set(stroker, Fixed(request.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // The outer border alone encloses the whole thickened letter. The call frees the original
        // glyph and points `glyph` to the new one.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    // In 64ths of a pixel: quarter 3 gives 48/64 = 0.75 pixels.
    FT_Vector shift{request.quarter * 16, 0};
    const bool drawn = FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true) == 0;
    // Ownership is taken only now, because the conversion replaces the pointer. If it failed, the
    // pointer still holds the outline, which is released here too.
    std::unique_ptr<FT_GlyphRec, GlyphDeleter> owned(glyph);
    return drawn ? std::move(owned) : nullptr;
}

}  // namespace

GlyphPages::GlyphPages() {
    if (FT_Init_FreeType(&library_) || FT_Stroker_New(library_, &stroker_)) throw std::runtime_error("FreeType doesn't start");
    freshPixels_.reserve(pageSize * pageSize);
}

GlyphPages::~GlyphPages() {
    // The stroker goes before its library, which also closes the faces that were opened with it.
    FT_Stroker_Done(stroker_);
    FT_Done_FreeType(library_);
}

const GlyphImage& GlyphPages::Find(const GlyphRequest& request) {
    const Slot& slot = SlotFor(KeyOf(request));
    // Add searches again instead of using this slot, because growing the table moves the entries.
    return slot.key != 0 ? slot.image : Add(request);
}

// The entry with this key, or the free entry for it.
inline GlyphPages::Slot& GlyphPages::SlotFor(uint64_t key) {
    constexpr uint64_t goldenSection = 0x9e3779b97f4a7c15;
    // Mixes both halves of the key, so that similar requests scatter. The search ends because Add
    // keeps most entries free.
    for (size_t place = (key ^ key >> 32) * goldenSection >> 32;; ++place) {
        Slot& slot = slots_[place & (slots_.size() - 1)];
        if (slot.key == key || slot.key == 0) return slot;
    }
}

const GlyphImage& GlyphPages::Add(const GlyphRequest& request) {
    // With 1024 entries, the 257th image doubles the table, as 257 * 4 = 1028. An entry's place
    // depends on the table's size, so all are inserted again.
    if (++imageCount_ * 4 > slots_.size()) {
        for (const Slot& slot : std::exchange(slots_, std::vector<Slot>(slots_.size() * 2))) {
            if (slot.key != 0) SlotFor(slot.key) = slot;
        }
    }
    const uint64_t key = KeyOf(request);
    // Blanks are stored as well, so a glyph without an image isn't rasterised on every request.
    return (SlotFor(key) = {key, Draw(request)}).image;
}

void GlyphPages::Clear() {
    std::ranges::fill(slots_, Slot());
    imageCount_ = 0;
    shelves_.clear();
    fresh_.clear();
    freshPixels_.clear();
    full_ = false;
}

GlyphImage GlyphPages::Draw(const GlyphRequest& request) {
    const auto glyph = Rasterise(Opened(request.font), stroker_, request);
    if (!glyph) return {};
    const auto& drawn = *reinterpret_cast<FT_BitmapGlyph>(glyph.get());
    const FT_Bitmap& bitmap = drawn.bitmap;
    if (bitmap.width == 0 || bitmap.rows == 0 || std::max(bitmap.width, bitmap.rows) + 2 > pageSize) return {};

    GlyphImage image{.width = static_cast<int16_t>(bitmap.width + 2),
                     .height = static_cast<int16_t>(bitmap.rows + 2),
                     .left = static_cast<int16_t>(drawn.left - 1),
                     .top = static_cast<int16_t>(drawn.top + 1)};
    if (!Reserve(image)) {
        full_ = true;
        return {};
    }
    const size_t start = freshPixels_.size();
    // New pixels are 0, which makes the margin transparent. A bitmap 10 pixels wide gets an image
    // 12 wide, and its first row goes to start + 13.
    freshPixels_.resize(start + image.width * image.height);
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        std::copy_n(bitmap.buffer + row * bitmap.pitch, bitmap.width, &freshPixels_[start + (row + 1) * image.width + 1]);
    }
    fresh_.push_back(image);
    return image;
}

bool GlyphPages::Reserve(GlyphImage& image) {
    // Rounding up to a multiple of 8 lets similar heights share a shelf: 17 to 24 all become 24.
    const int height = (image.height + 7) / 8 * 8;
    auto shelf = std::ranges::find_if(shelves_, [&](const Shelf& s) { return s.height == height && s.used + image.width <= pageSize; });
    if (shelf == shelves_.end()) {
        const Shelf last = shelves_.empty() ? Shelf{} : shelves_.back();
        Shelf next{last.page, last.y + last.height, height, 0};
        if (next.y + height > pageSize) next = {last.page + 1, 0, height, 0};
        // Nothing is placed, but shelves with space left can still take later glyphs of their
        // height.
        if (next.page == pageCount) return false;
        shelf = shelves_.insert(shelves_.end(), next);
    }
    image.page = static_cast<int16_t>(shelf->page);
    image.x = static_cast<int16_t>(shelf->used);
    image.y = static_cast<int16_t>(shelf->y);
    shelf->used += image.width;
    return true;
}

FT_FaceRec_* GlyphPages::Opened(Font font) {
    // A missing file was already reported when the text was shaped.
    FT_Face& face = faces_[static_cast<size_t>(font)];
    if (!face && FT_New_Face(library_, Fonts::File(font).c_str(), Fonts::FaceIndex(font), &face)) face = nullptr;
    return face;
}

}  // namespace tallivar
