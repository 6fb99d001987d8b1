#pragma once

#include <array>
#include <cstdint>

#include "engine/render/Vertex.h"

namespace tallivar {

// The cuts through a picture along one axis, including both edges: where they are drawn ("at"), and where they are on the texture page.
struct Seams {
    std::array<float, 4> at;
    std::array<std::uint16_t, 4> onPage;
    int count = 0;

    void Add(float shownAt, std::uint16_t place) {
        at[count] = shownAt;
        onPage[count++] = place;
    }
    // Crops the picture along this axis, to the range between two positions. Like "at", they are where the picture is drawn, not places on
    // the texture page.
    void Cut(float from, float to);
};

// An upright picture of one colour, cut into up to three by three pieces. Nearly all of the interface consists of these, and moving or
// cropping the cuts is much faster than changing the corners of the quads.
struct Slices {
    Seams across, up;
    std::uint8_t page = PagePoint::plain;
    std::uint8_t way = 0;  // one of the constants in "paint": how the shader colours the picture

    static Slices Plain(const Area& area) { return {{{area.min.x, area.max.x}, {}, 2}, {{area.min.y, area.max.y}, {}, 2}}; }

    size_t QuadCount() const { return across.count > 1 && up.count > 1 ? (across.count - 1) * (up.count - 1) : 0; }

    // Writes the pieces as quads. For each piece, `next()` must return the quad to write to.
    template <class Next>
    void Write(std::uint32_t colour, Next next) const {
        const auto corner = [&](int x, int y) {
            return Vertex{{across.at[x], up.at[y]}, {across.onPage[x], up.onPage[y]}, colour, 0, page, way};
        };
        for (int y = 1; y < up.count; ++y) {
            for (int x = 1; x < across.count; ++x) {
                Quad& quad = next();
                quad[0] = corner(x - 1, y - 1);
                quad[1] = corner(x - 1, y);
                quad[2] = corner(x, y);
                quad[3] = corner(x, y - 1);
            }
        }
    }
    template <class Visit>
    void ForEachQuad(Visit visit) const {
        std::array<Quad, 9> quads;
        size_t count = 0;
        Write(0xffffffff, [&]() -> Quad& { return quads[count++]; });
        for (size_t i = 0; i < count; ++i) visit(quads[i]);
    }
};

// An upright picture of one colour in a single piece, such as a letter.
struct Patch {
    Area box;
    PagePoint lowerLeft, upperRight;
    std::uint8_t page = PagePoint::plain;
    std::uint8_t way = 0;  // one of the constants in "paint": how the shader colours the picture

    Slices AsSlices() const {
        return {
            {{box.min.x, box.max.x}, {lowerLeft.u, upperRight.u}, 2}, {{box.min.y, box.max.y}, {lowerLeft.v, upperRight.v}, 2}, page, way};
    }
};

}  // namespace tallivar
