#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "tools/sounds/Family.h"

namespace tallivar {

// How one sound or piece of music is made: notes for the instruments, and what is to become of them.
//
// A sound is a csound score, sounds/ID.sco, with these comment lines:
//     ; family blow      see Family.cpp
//     ; takes 3          played three times, with $TAKE. as 0, 1 and 2: ID.ogg, ID_2.ogg, ID_3.ogg
//     ; loop 8           a loop of 8 seconds; what rings on after them is folded into the beginning
// A piece of music is a tune, music/ID.txt: see Tune.h.
struct Recipe {
    std::string id;
    const Family* family = nullptr;
    std::string score;
    int takes = 1;
    double loopSeconds = 0;
    double leadIn = 0;  // a loop's file begins this long before its first note

    // Both throw, naming the file and what is wrong with it.
    static Recipe Read(const std::filesystem::path& file);
    static std::vector<Recipe> ReadAll(const std::filesystem::path& content);

    bool IsLoop() const { return loopSeconds > 0; }
    std::string FileOf(int take) const;
};

}  // namespace tallivar
