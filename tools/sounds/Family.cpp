#include "tools/sounds/Family.h"

#include <stdexcept>
#include <string>

namespace tallivar {
namespace {

// Even a crowded fight shall be at most 4 LU louder than the square, where players set the volume, and shall not drown the music.
// clang-format off
constexpr Family families[] = {
    // name       LUFS   longest  channels    room: share, size
    {"interface", -29.5,  0.4,     1,          0.06, 0.25},
    {"step",      -33.0,  0.4,     1,          0.05, 0.25},
    {"pickup",    -32.0,  2.5,     1,          0.08, 0.40},
    {"warning",   -23.0,  0.4,     1,          0.06, 0.25},
    {"blow",      -28.5,  0.4,     1,          0.06, 0.22},
    {"effect",    -29.0,  2.5,     1,          0.10, 0.45},
    {"special",   -24.0,  2.5,     1,          0.14, 0.55},
    {"climax",    -20.0,  2.5,     1,          0.18, 0.60},
    {"jingle",    -23.0,  2.5,     1,          0.16, 0.58},
    {"place",     -31.0,  0,       2,          0.40, 0.80},
    {"calm",      -17.8,  0,       2,          0.30, 0.80},
    {"fight",     -20.8,  0,       2,          0.16, 0.68},
};
// clang-format on

}  // namespace

const Family& Family::Named(std::string_view name) {
    std::string known;
    for (const Family& family : families) {
        if (family.name == name) return family;
        known += " " + std::string(family.name);
    }
    throw std::runtime_error("no family \"" + std::string(name) + "\"; there are" + known);
}

}  // namespace tallivar
