/*
 * Reads the program's folder once, from Linux's link to the running executable.
 */
#include "engine/core/Folders.h"

namespace tallivar {

const std::filesystem::path& ProgramFolder() {
    static const std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    return folder;
}

}  // namespace tallivar
