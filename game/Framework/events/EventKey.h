#pragma once

#include <cstdint>
#include <string_view>

namespace tallivar {

// The hash under which an event centre stores a name. With 64 bits, names with ids don't collide in practice.
constexpr std::uint64_t EventHash(std::string_view name) {
    std::uint64_t hash = 14695981039346656037u;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    return hash;
}

// The name of an event and the types of its arguments. It is defined once, so that wrong arguments don't compile:
//
//     inline constexpr EventKey<int, int> ON_TOKEN_CHANGED{"ON_TOKEN_CHANGED"};  // token type, change
//
// Arguments are declared as values or pointers. Listeners receive texts and records as const references.
template <class... Args>
struct EventKey {
    constexpr explicit EventKey(std::string_view text) : name(text), hash(EventHash(text)) {}

    std::string_view name;
    std::uint64_t hash;
};

}  // namespace tallivar
