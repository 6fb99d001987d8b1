#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "tools/bake/Files.h"

namespace tallivar::bake {

constexpr int pageSize = 2048;
// The transparent pixels on each side of a part in a picture file, so that there are four between neighbours.
constexpr int partMargin = 2;

// An SVG file, and the settings for turning it into pixels.
struct Source {
    Path file;
    std::string address;  // such as "rooms/hub/bar"
    std::string text;
    std::string sheet;  // Drawings with the same sheet share picture files.
    double scale = 1;   // pixels for each unit of the drawing
    bool repeats = false;
    // Changes the drawing's colours: red, green and blue, each from 0 to 1, are multiplied by "gain", then "lift" is added.
    std::array<double, 3> gain{1, 1, 1}, lift{};

    std::uint64_t Fingerprint() const;
};

// A rectangle in units of a drawing, with y down.
struct Area {
    double left = 0, top = 0, right = 0, bottom = 0;
};

// An invisible shape in a drawing that names a point or a rectangle, such as "lantern.light".
struct Mark {
    std::string name;
    Area area;
};

struct Part {
    std::string name;
    bool hidden = false;

    // The part's position in pixels from the drawing's origin, its size, and its pixels as premultiplied ARGB.
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<std::uint32_t> pixels;

    // The picture file that contains the part, and the part's position there.
    std::string page;
    int pageX = 0, pageY = 0;
};

// A drawing that was turned into pixels, part by part.
struct Drawing {
    Area frame;
    std::vector<Mark> marks;
    std::vector<Part> parts;
};

// Draws an SVG file. Throws an exception with the file's name if the text is no SVG, a part is too large for a picture file, or a mark
// doesn't begin with the name of a part.
Drawing Draw(const Source& source);

}  // namespace tallivar::bake
