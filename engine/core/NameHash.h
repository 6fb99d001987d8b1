#pragma once

#include <cstdint>
#include <string_view>

namespace tallivar {

// Converts a name to a number, for states, tags and parameters that are compared every frame. 0 is reserved for the empty name.
constexpr std::uint32_t NameHash(std::string_view name) {
    if (name.empty()) return 0;
    std::uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    return hash == 0 ? 1 : hash;
}

}  // namespace tallivar
