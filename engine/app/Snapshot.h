#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Colour.h"
#include "engine/core/Math.h"

namespace tallivar {

// A picture in memory: four bytes a pixel, r, g, b and a, rows from the top.
struct Snapshot {
    Vec2Int size;
    std::vector<uint8_t> bytes;

    // From the upper left, as one reads a picture.
    Colour At(int x, int y) const;
    // As a PNG file; answers whether that worked.
    bool Save(const std::filesystem::path& file) const;
    // As the bytes of one. Both throw std::runtime_error
    std::string ToPng() const;
    static Snapshot FromPng(std::string_view png);

    bool operator==(const Snapshot&) const = default;
};

}  // namespace tallivar
