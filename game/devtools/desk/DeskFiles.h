#pragma once

// File functions that are only used by tools.

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Creates the folder if necessary, and logs the result. An error is also thrown.
void SaveText(std::string_view saveData, const std::filesystem::path& folder, std::string_view name);

// The differences between a folder and a list of full paths.
struct FolderDifference {
    std::vector<std::string> unlisted, absent;
};
FolderDifference FileCheck(const std::filesystem::path& directory, std::vector<std::string> paths);

}  // namespace tallivar
