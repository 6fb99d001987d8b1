#include "tools/bake/Files.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

namespace tallivar::bake {

std::string ReadFile(const Path& path) {
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    return std::move(bytes).str();
}

bool WriteIfChanged(const Path& path, std::string_view bytes) {
    if (exists(path) && ReadFile(path) == bytes) return false;

    // A build that is interrupted must not leave half a file which the next one takes for done.
    create_directories(path.parent_path());
    const Path unfinished = path.string() + ".unfinished";
    if (!(std::ofstream(unfinished, std::ios::binary) << bytes << std::flush))
        throw std::runtime_error(path.string() + ": can't be written");
    rename(unfinished, path);
    return true;
}

std::uint64_t Fingerprint(std::string_view bytes, std::uint64_t before) {
    for (const char byte : bytes) before = (before ^ static_cast<unsigned char>(byte)) * 1099511628211u;
    return before;
}

}  // namespace tallivar::bake
