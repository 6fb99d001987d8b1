#pragma once

#include <string_view>

namespace tallivar {

// A group of sounds with the same purpose in the game. They are equally loud, have the same maximum length, and get the same reverb.
struct Family {
    std::string_view name;
    double loudness;  // LUFS
    double longest;   // seconds; 0 for loops, which have no limit
    int channels;
    double roomShare;  // how much reverb is added, 0 to 1
    double roomSize;   // the reverb's feedback, 0 to 1: the greater, the longer it lasts

    // Finds a family by its name. Throws an exception for an unknown name.
    static const Family& Named(std::string_view name);
};

}  // namespace tallivar
