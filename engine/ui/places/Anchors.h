#pragma once

#include <optional>

#include "engine/core/Math.h"
#include "engine/core/fields/EnumNames.h"

namespace tallivar {

class Json;

// Where an element is placed in an area that is larger than the element.
enum class Alignment { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };

template <>
inline constexpr EnumName EnumNames<Alignment>[] = {{Alignment::TopLeft, "top left"},        {Alignment::Top, "top"},
                                                    {Alignment::TopRight, "top right"},      {Alignment::Left, "left"},
                                                    {Alignment::Centre, "centre"},           {Alignment::Right, "right"},
                                                    {Alignment::BottomLeft, "bottom left"},  {Alignment::Bottom, "bottom"},
                                                    {Alignment::BottomRight, "bottom right"}};

// Converts an alignment to fractions of the area, from (0, 0) at the lower left to (1, 1) at the upper right.
inline Vec2 ShareOf(Alignment alignment) {
    const int index = static_cast<int>(alignment);
    return Vec2(index % 3, 2 - index / 3) * 0.5f;
}

// The two points of the parent to which a rectangle's corners are attached, as fractions of the parent's size.
//
// In templates: [x, y] for one point, [left, bottom, right, top], an alignment's name, "fill", "top edge" (also bottom, left and right),
// "middle row" or "middle column". A name also sets the matching pivot, unless the template sets it.
struct Anchors {
    Vec2 min{0.5f}, max{0.5f};
    bool named = false;

    void ReadJson(const Json& json);
    Json WriteJson() const;
};

}  // namespace tallivar
