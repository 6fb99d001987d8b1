#include "engine/app/Snapshot.h"

#include <stb_image_write.h>

namespace tallivar {

Colour Snapshot::At(int x, int y) const {
    const size_t first = (static_cast<size_t>(y) * size.x + x) * 4;
    return Colour::FromBytes(bytes.at(first), bytes.at(first + 1), bytes.at(first + 2), bytes.at(first + 3));
}

bool Snapshot::Save(const std::filesystem::path& file) const {
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    return stbi_write_png(file.c_str(), size.x, size.y, 4, bytes.data(), size.x * 4) != 0;
}

}  // namespace tallivar
