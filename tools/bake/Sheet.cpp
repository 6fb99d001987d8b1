/*
 * Packs the parts of a sheet into pages and encodes these as PNG. Pack hands the parts, tallest
 * first, to the Skylines, which write a position into each part, and Paste then copies the pixels
 * there. The Skylines hold pointers into the drawings, so these may not move or resize until the
 * pages are done.
 */
#include "tools/bake/Sheet.h"

#include <cairo.h>

#include <algorithm>
#include <array>
#include <span>

namespace tallivar::bake {
namespace {

// Parts start on a grid of four pixels, so that no pixel of the first two mip levels mixes neighbours.
constexpr int cellSize = 4;
constexpr int cellsAcross = pageSize / cellSize;

// Rounds up with both margins: 4 pixels need 2 cells, 5 pixels need 3, and an empty part still
// takes 1.
constexpr int CellsFor(int pixels) { return (pixels + 2 * partMargin + cellSize - 1) / cellSize; }

// A page that fills from the top: each column knows how far down it is taken.
class Skyline {
public:
    // Takes the highest free place, of equals the leftmost.
    bool Place(Part& part) {
        const int wide = CellsFor(part.width), high = CellsFor(part.height);
        int bestX = 0, bestY = cellsAcross;
        for (int x = 0; x + wide <= cellsAcross; ++x) {
            // A part lies below the deepest column it spans. With columns at 3, 5, 2 and 2, a part
            // two cells wide finds 5, 5 and 2, and goes to the third column.
            const int y = std::ranges::max(std::span(taken_).subspan(x, wide));
            if (y < bestY) {
                bestX = x;
                bestY = y;
            }
        }
        // If no place was found, bestY is still cellsAcross and fails here too.
        if (bestY + high > cellsAcross) return false;

        std::fill_n(taken_.begin() + bestX, wide, bestY + high);
        part.pageX = bestX * cellSize + partMargin;
        part.pageY = bestY * cellSize + partMargin;
        parts_.push_back(&part);
        return true;
    }

    // With one clear cell more, which filtering may reach into.
    int Height() const { return std::min(std::ranges::max(taken_) + 1, cellsAcross) * cellSize; }
    const std::vector<Part*>& Parts() const { return parts_; }

private:
    std::array<int, cellsAcross> taken_{};
    std::vector<Part*> parts_;
};

PackedPage Paste(const std::string& name, int width, int height, const std::vector<Part*>& parts) {
    std::vector<std::uint32_t> pixels(width * height);
    for (Part* part : parts) {
        part->page = name;
        for (int y = 0; y < part->height; ++y)
            std::copy_n(part->pixels.begin() + y * part->width, part->width, pixels.begin() + (part->pageY + y) * width + part->pageX);
    }

    PackedPage page{name};
    const auto append = [](void* png, const unsigned char* bytes, unsigned size) {
        static_cast<std::string*>(png)->append(reinterpret_cast<const char*>(bytes), size);
        return CAIRO_STATUS_SUCCESS;
    };
    auto* bytes = reinterpret_cast<unsigned char*>(pixels.data());
    cairo_surface_t* surface = cairo_image_surface_create_for_data(bytes, CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_surface_write_to_png_stream(surface, append, &page.png);
    cairo_surface_destroy(surface);
    return page;
}

}  // namespace

std::vector<PackedPage> Pack(const std::string& name, std::vector<Drawing>& drawings) {
    std::vector<Part*> parts;
    for (Drawing& drawing : drawings)
        for (Part& part : drawing.parts) parts.push_back(&part);
    // Tall parts first tend to leave fewer gaps, and the stable order gives the same pages for the
    // same input.
    std::ranges::stable_sort(parts, std::greater(), &Part::height);

    std::vector<Skyline> skylines;
    for (Part* part : parts) {
        // Place both tests and takes, and none_of stops at the first page that accepts. A new page
        // has room for what Paint let through: 2044 pixels fill its 512 cells.
        if (std::ranges::none_of(skylines, [&](Skyline& skyline) { return skyline.Place(*part); })) skylines.emplace_back().Place(*part);
    }

    std::vector<PackedPage> pages;
    for (const Skyline& skyline : skylines)
        pages.push_back(Paste(name + '-' + std::to_string(pages.size()), pageSize, skyline.Height(), skyline.Parts()));
    return pages;
}

// Without margins the picture is as large as the part, so it can repeat without a gap.
PackedPage PackAlone(const std::string& name, Part& part) { return Paste(name, part.width, part.height, {&part}); }

}  // namespace tallivar::bake
