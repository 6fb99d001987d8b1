#pragma once

#include <optional>
#include <string>

#include "engine/core/files/Disk.h"

namespace tallivar {

// Something of the player's that the game can't make full sense of and is about to write over. It goes into a folder from which
// nothing is ever deleted, so that a person or a later build can still get at it.
struct DamagedFileCopy {
    static Path Folder();

    // Copies the text there, under a name with its checksum, so that the same text is kept once. If it couldn't be read or can't be
    // copied, the file is moved instead. One log line names it. Throws DiskError if neither works.
    void Keep(Disk& disk) const;

    Path file;                        // what it is named after
    std::optional<std::string> text;  // none if it couldn't be read
    std::string reason;               // "is damaged"
    bool mayMoveFile = true;          // false for a text that doesn't stand in the file
};

// Keeps it, if there is one, and forgets it then. Answers what went wrong: until nothing does, its place must be left alone.
std::optional<DiskError> TryToKeep(std::optional<DamagedFileCopy>& copy);

}  // namespace tallivar
