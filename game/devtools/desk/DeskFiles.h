#pragma once

// File functions that are only used by tools.

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Writes a text to a file, and creates the folder if necessary. The result is logged. An error is also thrown.
void SaveText(std::string_view saveData, const std::filesystem::path& folder, std::string_view name);

// The differences between the files in a folder and a list of full paths: those that aren't listed, and those that don't exist.
struct FolderDifference {
    std::vector<std::string> unlisted, absent;
};
FolderDifference FileCheck(const std::filesystem::path& directory, std::vector<std::string> paths);

}  // namespace tallivar
