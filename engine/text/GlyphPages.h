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

// A letter as it is wanted on the screen.
struct GlyphRequest {
    Font font = Font::Body;
    uint32_t id = 0;
    float size = 0;     // pixels an em
    float outline = 0;  // pixels; more than 0 asks for the fattened letter that lies beneath the real one
    int quarter = 0;    // how many quarters of a pixel the pen stands right of a whole one
};

// Where a drawn letter lies on its page, rows from the top, with a clear pixel all round. A blank has no width.
struct GlyphImage {
    int16_t page = 0;
    int16_t x = 0;
    int16_t y = 0;
    int16_t width = 0;
    int16_t height = 0;
    int16_t left = 0;  // from the pen to its upper left corner, y up
    int16_t top = 0;
};

// The letters that have been drawn so far, each at its real size in pixels, packed onto pages.
// The pages themselves are a texture kept elsewhere; here they are only planned.
class GlyphPages {
public:
    static constexpr int pageSize = 1024;
    static constexpr int pageCount = 8;
    static constexpr float largestSize = 400;  // larger letters are stretched

    GlyphPages();
    ~GlyphPages();
    GlyphPages(const GlyphPages&) = delete;
    GlyphPages& operator=(const GlyphPages&) = delete;

    // Draws the letter if it is new. When the pages are full it comes out blank, until they are cleared.
    // The answer holds until the next call.
    const GlyphImage& Find(const GlyphRequest& request);
    bool Full() const { return full_; }
    void Clear();

    // Calls `copy(image, coverage)` for every letter drawn since the last time.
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
    // A strip of a page that is filled from the left with letters of about one height.
    struct Shelf {
        int page;
        int y;
        int height;
        int used;
    };

    // A place in the table of images; a free one has the key 0.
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

    // Asked for every letter of every frame, so it is flat: a power of two of slots, at most a quarter of them taken.
    std::vector<Slot> slots_ = std::vector<Slot>(1024);
    size_t imageCount_ = 0;
    std::vector<Shelf> shelves_;
    bool full_ = false;

    std::vector<GlyphImage> fresh_;
    std::vector<uint8_t> freshPixels_;
};

}  // namespace tallivar
