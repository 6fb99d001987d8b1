#pragma once

#include <string_view>

namespace tallivar {

// Sounds that do the same job in the game, and so are equally loud, about equally short and heard in the same room.
struct Family {
    std::string_view name;
    double loudness;  // LUFS
    double longest;   // seconds; loops have no limit
    int channels;
    double roomShare;  // how much of the room is heard, 0 to 1
    double roomSize;   // how long it answers, 0 to 1

    // Throws for a name that no family has.
    static const Family& Named(std::string_view name);
};

}  // namespace tallivar
