#pragma once

#include <optional>
#include <string>

#include "engine/core/files/Disk.h"

namespace tallivar {

// Player data that the game is about to overwrite although it couldn't use all of it. It is copied into a folder from which nothing is ever
// deleted, so that a person or a later version can still recover it.
struct DamagedFileCopy {
    static Path Folder();

    // Copies the text into Folder(). The copy's name contains a checksum, so the same text is kept only once. If the text can't be read or
    // copied, the file itself is moved there. Writes one log line, and throws DiskError if neither works.
    void Keep(Disk& disk) const;

    Path file;                        // the file that the data belongs to; the copy is named after it
    std::optional<std::string> text;  // the data to copy; empty if the file couldn't be read
    std::string reason;               // for the log: "is damaged"
    bool mayMoveFile = true;          // whether to move the file if copying fails; false if the text was stored elsewhere
};

// Stores the copy of damaged data, if there is one, and clears the variable. If that fails, returns the error, and the damaged file must
// not be overwritten.
std::optional<DiskError> TryToKeep(std::optional<DamagedFileCopy>& copy);

}  // namespace tallivar
