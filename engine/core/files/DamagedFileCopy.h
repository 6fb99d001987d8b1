#pragma once

#include <optional>
#include <string>

#include "engine/core/files/Disk.h"

namespace tallivar {

// Part of the player's data that the game can't read and is about to overwrite. It is copied into a folder from which nothing is ever
// deleted, so that a person or a later version can still recover it.
struct DamagedFileCopy {
    static Path Folder();

    // Copies the text into that folder. The copy's name contains a checksum, so the same text is kept only once. If the text can't be read
    // or copied, the damaged file itself is moved there. Writes one log line, and throws DiskError if neither works.
    void Keep(Disk& disk) const;

    Path file;                        // the copy is named after it
    std::optional<std::string> text;  // empty if it couldn't be read
    std::string reason;               // for the log: "is damaged"
    bool mayMoveFile = true;          // false if the text is only a part of the file
};

// Keeps the copy, if there is one, and clears it. Returns the error if that fails: the file must not be overwritten then.
std::optional<DiskError> TryToKeep(std::optional<DamagedFileCopy>& copy);

}  // namespace tallivar
