#pragma once

#include <cstdint>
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

// Access to the player's files. Each call can fail with a DiskError, and power can be lost after any call. A file's content is safe only
// once the file is flushed, and its name only once its folder is.
class Disk {
public:
    virtual ~Disk() = default;
    // The real disk. Any thread may use it.
    static Disk& Real();

    // Files. Read returns nothing if the file doesn't exist. Removing a missing file does nothing
    virtual std::optional<std::string> Read(const Path& file) = 0;
    virtual void Write(const Path& file, std::string_view bytes) = 0;
    virtual void Flush(const Path& file) = 0;
    virtual void Rename(const Path& from, const Path& to) = 0;
    virtual void Remove(const Path& file) = 0;

    // Folders. Making one that exists does nothing, and a missing one lists nothing. Names are sorted
    virtual void MakeFolder(const Path& folder) = 0;
    virtual void FlushFolder(const Path& folder) = 0;
    virtual std::vector<std::string> List(const Path& folder) = 0;
    // The number of bytes that can still be written there, as far as the system knows. Never throws.
    virtual std::uintmax_t Room(const Path& folder) = 0;

    bool Holds(const Path& file);
};

// When this returns, the bytes are on the disk. If it throws or is interrupted, either the old or the new file is there, complete. To
// retry, call it again from the start: after a failed flush, the next one may report success without having stored anything.
void ReplaceFile(Disk& disk, const Path& file, std::string_view bytes);

// Makes the folder if necessary. When this returns, the folder remains even if power is lost.
void SecureFolder(Disk& disk, const Path& folder);

}  // namespace tallivar
