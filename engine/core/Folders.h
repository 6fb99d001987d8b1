// Where the files that come with the game lie: beside the program. The player's own are in System::DataFolder().
#pragma once

#include <filesystem>

namespace tallivar {

const std::filesystem::path& ProgramFolder();
inline std::filesystem::path ContentFolder() { return ProgramFolder() / "content"; }
inline std::filesystem::path BakedFolder() { return ProgramFolder() / "baked"; }

}  // namespace tallivar
