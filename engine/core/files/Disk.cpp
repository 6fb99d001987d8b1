#include "engine/core/files/Disk.h"

#include <algorithm>

namespace tallivar {

bool Disk::Holds(const Path& file) { return std::ranges::binary_search(List(file.parent_path()), file.filename().string()); }

void ReplaceFile(Disk& disk, const Path& file, std::string_view bytes) {
    const Path draft = Path(file) += ".new";
    disk.Write(draft, bytes);
    disk.Flush(draft);
    disk.Rename(draft, file);
    disk.FlushFolder(file.parent_path());
}

void SecureFolder(Disk& disk, const Path& folder) {
    // Flushed even if the folder exists: the process that made it may have ended before its flush.
    disk.MakeFolder(folder);
    disk.FlushFolder(folder.parent_path());
}

}  // namespace tallivar
