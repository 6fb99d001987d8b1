#pragma once

#include <filesystem>
#include <string>

#include "engine/core/Folders.h"

namespace tallivar {

// Where a test leaves a picture for people to look at: "pictures" in the build folder.
inline std::filesystem::path KeptPicture(const std::string& name) {
    const std::filesystem::path folder = ProgramFolder().parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    return folder / (name + ".png");
}

}  // namespace tallivar
