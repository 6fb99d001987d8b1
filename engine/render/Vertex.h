#pragma once

#include <array>
#include <cstdint>

#include "engine/core/Math.h"
#include "engine/render/Area.h"

namespace tallivar {

// A point on one page of a texture array: u and v are 0 at the page's upper left corner, and 32768 at the lower right one.
struct PagePoint {
    static constexpr float across = 32768;      // the value of u and v at the page's far edge
    static constexpr std::uint8_t plain = 255;  // the page number for plain white, without a picture

    std::uint16_t u = 0, v = 0;

    static PagePoint FromShare(Vec2 share) {
        return {static_cast<std::uint16_t>(share.x * across + 0.5f), static_cast<std::uint16_t>(share.y * across + 0.5f)};
    }
    Vec2 Share() const { return Vec2(u, v) / across; }
};

// One corner of a quad, in the space of the visual that it belongs to. The DrawRow with the number "row" transforms it to the screen.
struct Vertex {
    Vec2 position;
    PagePoint place;
    std::uint32_t colour = 0xffffffff;  // Colour::Packed(), not premultiplied
    std::uint16_t row = 0;              // the number of the vertex's DrawRow; written by DrawList
    std::uint8_t page = PagePoint::plain;
    std::uint8_t free = 0;  // its meaning depends on the shader; in "picture", 255 adds light instead of covering
};
static_assert(sizeof(Vertex) == 20);

// The shape that everything is drawn with. Its corners are in the order lower left, upper left, upper right, lower right. For a triangle
// the last corner is repeated.
using Quad = std::array<Vertex, 4>;

inline Quad PlainQuad(const Area& area, std::uint32_t colour = 0xffffffff) {
    return {Vertex{area.min, {}, colour}, Vertex{{area.min.x, area.max.y}, {}, colour}, Vertex{area.max, {}, colour},
            Vertex{{area.max.x, area.min.y}, {}, colour}};
}

// Copies an upright rectangle with a new position, rotation and colour. It is faster than for other quads, because the corners share two x
// and two y. Nearly all pictures consist of such rectangles.
inline void PlaceUpright(const Quad& drawn, Vec2 origin, Vec2 right, Vec2 up, std::uint32_t colour, Quad& copy) {
    const Vec2 start = origin + right * drawn[0].position.x, end = origin + right * drawn[2].position.x;
    const Vec2 low = up * drawn[0].position.y, high = up * drawn[2].position.y;
    copy[0].position = start + low;
    copy[1].position = start + high;
    copy[2].position = end + high;
    copy[3].position = end + low;
    copy[0].colour = copy[1].colour = copy[2].colour = copy[3].colour = colour;
}

}  // namespace tallivar
