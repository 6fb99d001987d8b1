#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/text/Fonts.h"

struct FT_LibraryRec_;
struct FT_FaceRec_;
struct FT_StrokerRec_;

namespace tallivar {

// A glyph at the size in which it is needed on the screen.
struct GlyphRequest {
    Font font = Font::Body;
    uint32_t id = 0;
    float size = 0;     // pixels per em
    float outline = 0;  // in pixels; above 0, requests the thickened glyph that is drawn below the normal one
    int quarter = 0;    // the fractional position in quarters of a pixel
};

// The area of a drawn glyph on its page, with rows from the top and a margin of one transparent pixel. The width of a blank is 0.
struct GlyphImage {
    int16_t page = 0;
    int16_t x = 0;
    int16_t y = 0;
    int16_t width = 0;
    int16_t height = 0;
    int16_t left = 0;  // from the pen position to the upper left corner, y up
    int16_t top = 0;
};

// Draws glyphs at their real size in pixels, and packs them onto pages. This class only manages the layout; the texture with the pages is
// elsewhere.
class GlyphPages {
public:
    static constexpr int pageSize = 1024;
    static constexpr int pageCount = 8;
    static constexpr float largestSize = 400;  // in pixels; larger glyphs are scaled up

    GlyphPages();
    ~GlyphPages();
    GlyphPages(const GlyphPages&) = delete;
    GlyphPages& operator=(const GlyphPages&) = delete;

    // Returns a glyph's place on the pages, and draws the glyph if it is new. When the pages are full, returns a blank until they are
    // cleared. The result is valid until the next call.
    const GlyphImage& Find(const GlyphRequest& request);
    bool Full() const { return full_; }
    void Clear();

    // Calls `copy(image, coverage)` for every glyph that was drawn since the last call.
    template <class Copy>
    void TakeFresh(Copy copy) {
        const uint8_t* pixels = freshPixels_.data();
        for (const GlyphImage& image : fresh_) {
            copy(image, pixels);
            pixels += image.width * image.height;
        }
        fresh_.clear();
        freshPixels_.clear();
    }

private:
    // A strip of a page for glyphs of similar height. It is filled from the left.
    struct Shelf {
        int page;
        int y;
        int height;
        int used;
    };

    // An entry in the hash table. Free entries have the key 0.
    struct Slot {
        uint64_t key = 0;
        GlyphImage image;
    };

    Slot& SlotFor(uint64_t key);
    const GlyphImage& Add(const GlyphRequest& request);
    GlyphImage Draw(const GlyphRequest& request);
    bool Reserve(GlyphImage& image);
    FT_FaceRec_* Opened(Font font);

    FT_LibraryRec_* library_ = nullptr;
    FT_StrokerRec_* stroker_ = nullptr;
    std::array<FT_FaceRec_*, fontCount> faces_{};

    // A flat hash table, because it is used for every glyph in every frame. Its size is a power of two, and at most a quarter is used.
    std::vector<Slot> slots_ = std::vector<Slot>(1024);
    size_t imageCount_ = 0;
    std::vector<Shelf> shelves_;
    bool full_ = false;

    std::vector<GlyphImage> fresh_;
    std::vector<uint8_t> freshPixels_;
};

}  // namespace tallivar
