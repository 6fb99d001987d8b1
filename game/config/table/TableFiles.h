#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// Where tables are read from, by path without ending: "Config/Agent", "ConfigBinary/Agent".
class TableFiles {
public:
    // None at all, until some are put in.
    TableFiles() = default;
    // Those of the catalogue, behind whatever is put in.
    static TableFiles OfTheGame();

    TableFiles& Put(std::string path, std::string bytes);
    // Every file of a folder and of those below it, as `root` + "/" + its own path.
    TableFiles& PutFolder(const std::filesystem::path& folder, std::string_view root = "Config");

    std::optional<std::string> Read(std::string_view path) const;
    // Of those that were put in, by name.
    std::vector<std::string> Paths() const;

    // A binary file that couldn't be decoded isn't tried again for the same kind of row. Letter case doesn't count.
    bool HasFailed(std::string_view path, std::string_view rowType) const;
    void RememberFailure(std::string_view path, std::string_view rowType);

private:
    bool usesCatalogue_ = false;
    std::map<std::string, std::string, std::less<>> files_;
    std::set<std::string> failures_;
};

}  // namespace tallivar
