#pragma once

#include <cstdint>
#include <string_view>

namespace tallivar {

// Stands for a name where the frame must not compare texts: states, tags, parameters. The empty name, and only that, is 0: none.
constexpr std::uint32_t NameHash(std::string_view name) {
    if (name.empty()) return 0;
    std::uint32_t hash = 2166136261u;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619u;
    return hash == 0 ? 1 : hash;
}

}  // namespace tallivar
