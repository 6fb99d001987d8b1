#include "engine/core/files/Disk.h"

#include <algorithm>

namespace tallivar {
namespace {

void RemoveIfPossible(Disk& disk, const Path& file) {
    try {
        disk.Remove(file);
    } catch (const DiskError&) {
        // The error that led here is the one to report.
    }
}

}  // namespace

bool Disk::Holds(const Path& file) { return std::ranges::binary_search(List(file.parent_path()), file.filename().string()); }

void ReplaceFile(Disk& disk, const Path& file, std::string_view bytes) {
    const Path draft = Path(file) += ".new";
    try {
        disk.Write(draft, bytes);
        disk.Flush(draft);
        disk.Rename(draft, file);
    } catch (const DiskError&) {
        // On a full disk, the draft would keep the room that another file needs.
        RemoveIfPossible(disk, draft);
        throw;
    }
    disk.FlushFolder(file.parent_path());
}

void SecureFolder(Disk& disk, const Path& folder) {
    // Flushed even if the folder exists: the process that made it may have ended before its flush.
    disk.MakeFolder(folder);
    disk.FlushFolder(folder.parent_path());
}

}  // namespace tallivar
