#pragma once

#include <filesystem>

namespace tallivar {

// Prevents other processes from using a folder while this object exists. The system removes the lock if the process dies.
class FolderLock {
public:
    // Makes the folder if necessary. Throws if another process holds the lock. A folder that can't be locked at all is used without a lock.
    explicit FolderLock(const std::filesystem::path& folder);
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

private:
    int descriptor_ = -1;
};

}  // namespace tallivar
