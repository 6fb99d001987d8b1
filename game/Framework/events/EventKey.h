#pragma once

#include <cstdint>
#include <string_view>

namespace tallivar {

// What an event centre files a name under. Wide enough that names with ids never meet by chance.
constexpr std::uint64_t EventHash(std::string_view name) {
    std::uint64_t hash = 14695981039346656037u;
    for (const char letter : name) hash = (hash ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    return hash;
}

// The name of an event together with what it carries, written once so that a wrong argument doesn't compile:
//
//     inline constexpr EventKey<int, int> ON_TOKEN_CHANGED{"ON_TOKEN_CHANGED"};  // token type, change
//
// Arguments are named as values or pointers. Listeners get texts and records as const references.
template <class... Args>
struct EventKey {
    constexpr explicit EventKey(std::string_view text) : name(text), hash(EventHash(text)) {}

    std::string_view name;
    std::uint64_t hash;
};

}  // namespace tallivar
