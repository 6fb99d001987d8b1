#pragma once

#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

using Path = std::filesystem::path;

class DiskError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Where the player's files lie. Each call can fail, and then throws DiskError; and each can be the last before the power goes.
// What a file holds is safe only once the file is flushed, and its name only once its folder is.
class Disk {
public:
    virtual ~Disk() = default;
    // The machine's own. Any thread may use it.
    static Disk& Real();

    // Files. Reading answers none if there is no such file, and removing one that isn't there does nothing
    virtual std::optional<std::string> Read(const Path& file) = 0;
    virtual void Write(const Path& file, std::string_view bytes) = 0;
    virtual void Flush(const Path& file) = 0;
    virtual void Rename(const Path& from, const Path& to) = 0;
    virtual void Remove(const Path& file) = 0;

    // Folders. One that is there already stays as it is, and one that isn't lists nothing. Names come sorted
    virtual void MakeFolder(const Path& folder) = 0;
    virtual void FlushFolder(const Path& folder) = 0;
    virtual std::vector<std::string> List(const Path& folder) = 0;

    bool Holds(const Path& file);
};

// When this returns, the bytes are on the disk. When it throws or is cut short, a whole file is there, the old one or the new.
// To try again, call it again: a flush that has failed once may claim success the next time without having stored anything.
void ReplaceFile(Disk& disk, const Path& file, std::string_view bytes);

// Makes the folder if need be. When this returns, its name is on the disk.
void SecureFolder(Disk& disk, const Path& folder);

}  // namespace tallivar
