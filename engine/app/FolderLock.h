#pragma once

#include <filesystem>

namespace tallivar {

// Keeps other processes from using a folder for as long as it lives. The system lifts the lock when its process dies.
class FolderLock {
public:
    // Makes the folder if need be. Throws if another process holds it; a folder that can't be locked at all is used without.
    explicit FolderLock(const std::filesystem::path& folder);
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

private:
    int descriptor_ = -1;
};

}  // namespace tallivar
