#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"

namespace tallivar {

// A picture in memory: four bytes a pixel (r, g, b, a), rows from the top.
struct Snapshot {
    Vec2Int size;
    std::vector<uint8_t> bytes;

    // The colour of a pixel, counted from the upper left.
    Colour At(int x, int y) const;
    // Writes a PNG file, and returns whether that succeeded.
    bool Save(const std::filesystem::path& file) const;
    // Convert to and from the bytes of a PNG file. Both throw std::runtime_error
    std::string ToPng() const;
    static Snapshot FromPng(std::string_view png);

    bool operator==(const Snapshot&) const = default;
};

}  // namespace tallivar
