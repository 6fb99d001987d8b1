#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// The files that tables are read from, by path without extension: "Config/Agent", "ConfigBinary/Agent".
class TableFiles {
public:
    // Creates an empty set of files, for instance for a test.
    TableFiles() = default;
    // Uses the files of the asset catalogue. Files that are added with Put replace them.
    static TableFiles OfTheGame();

    TableFiles& Put(std::string path, std::string bytes);
    // Adds all files of a folder and its subfolders, with the path `root` + "/" + their path in the folder.
    TableFiles& PutFolder(const std::filesystem::path& folder, std::string_view root = "Config");

    std::optional<std::string> Read(std::string_view path) const;
    // Returns the paths of the files that were added with Put and PutFolder, sorted by name.
    std::vector<std::string> Paths() const;

    // Remember which binary files couldn't be decoded, so that they aren't tried again for the same row class. Upper and lower case make no
    // difference.
    bool HasFailed(std::string_view path, std::string_view rowType) const;
    void RememberFailure(std::string_view path, std::string_view rowType);

private:
    bool usesCatalogue_ = false;
    std::map<std::string, std::string, std::less<>> files_;
    std::set<std::string> failures_;
};

}  // namespace tallivar
