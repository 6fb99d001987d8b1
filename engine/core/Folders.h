// The folders of the files that come with the game. They lie beside the program. The player's own files are in System::DataFolder().
#pragma once

#include <filesystem>

namespace tallivar {

const std::filesystem::path& ProgramFolder();
inline std::filesystem::path ContentFolder() { return ProgramFolder() / "content"; }
inline std::filesystem::path BakedFolder() { return ProgramFolder() / "baked"; }

}  // namespace tallivar
