#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "tools/sounds/Family.h"

namespace tallivar {

// The notes of a sound or a piece of music, and how the played notes are processed.
//
// A sound is a csound score, sounds/ID.sco, with these comment lines:
//     ; family blow      see Family.cpp
//     ; takes 3          played three times, with $TAKE. as 0, 1 and 2: ID.ogg, ID_2.ogg, ID_3.ogg
//     ; loop 8           a loop of 8 seconds; what still sounds after that is mixed into its beginning
// A piece of music is a tune, music/ID.txt: see Tune.h.
struct Recipe {
    std::string id;
    const Family* family = nullptr;
    std::string score;
    int takes = 1;
    double loopSeconds = 0;
    double leadIn = 0;  // the seconds in a loop's file before its first note

    // Read one recipe or all. Both throw an exception with the file and its mistake.
    static Recipe Read(const std::filesystem::path& file);
    static std::vector<Recipe> ReadAll(const std::filesystem::path& content);

    bool IsLoop() const { return loopSeconds > 0; }
    std::string FileOf(int take) const;
};

}  // namespace tallivar
