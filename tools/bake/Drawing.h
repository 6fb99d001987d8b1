#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "tools/bake/Files.h"

namespace tallivar::bake {

constexpr int pageSize = 2048;
// Clear pixels on each side of a part, so that there are four between neighbours.
constexpr int partMargin = 2;

// An SVG file, and how it is to be baked.
struct Source {
    Path file;
    std::string address;  // "rooms/hub/bar"
    std::string text;
    std::string sheet;  // Drawings of one sheet share their pages.
    double scale = 1;   // pixels a unit
    bool repeats = false;
    // Other colours than those it is drawn in: red, green and blue, 0 to 1, each times its gain plus its lift.
    std::array<double, 3> gain{1, 1, 1}, lift{};

    std::uint64_t Fingerprint() const;
};

// In the units of a drawing, y down.
struct Area {
    double left = 0, top = 0, right = 0, bottom = 0;
};

// An invisible shape that names a point or a rectangle: "lantern.light".
struct Mark {
    std::string name;
    Area area;
};

struct Part {
    std::string name;
    bool hidden = false;

    // Its pixels, premultiplied ARGB; left and top are counted from the drawing's origin.
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<std::uint32_t> pixels;

    // Where the sheet has put it.
    std::string page;
    int pageX = 0, pageY = 0;
};

// A source turned into pixels, part by part.
struct Drawing {
    Area frame;
    std::vector<Mark> marks;
    std::vector<Part> parts;
};

// Throws, naming the file, if the text is no SVG, a part is too large for a page or a mark has no part.
Drawing Draw(const Source& source);

}  // namespace tallivar::bake
