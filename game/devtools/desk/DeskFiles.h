#pragma once

// Two chores with files that only tools have.

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Makes the folder if need be, and logs how it went. A failure is thrown on.
void SaveText(std::string_view saveData, const std::filesystem::path& folder, std::string_view name);

// How a folder differs from a list of full paths.
struct FolderDifference {
    std::vector<std::string> unlisted, absent;
};
FolderDifference FileCheck(const std::filesystem::path& directory, std::vector<std::string> paths);

}  // namespace tallivar
