/*
 * Supplies the contents of table files, first from those held in memory and then, for a set made
 * by OfTheGame, from the asset catalogue. Failed decodings are remembered separately from the
 * files, so putting a file again doesn't clear its failure.
 */
#include "game/config/table/TableFiles.h"

#include <algorithm>
#include <cctype>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "game/common/data/Files.h"

namespace tallivar {
namespace {

std::string FailureKey(std::string_view path, std::string_view rowType) {
    // The '|' keeps path and row class apart, so that "a" with "bc" differs from "ab" with "c".
    std::string key = std::string(path) + '|' + std::string(rowType);
    // Letters are passed as unsigned char because std::tolower is undefined for negative values
    // other than EOF.
    std::ranges::transform(key, key.begin(), [](unsigned char letter) { return std::tolower(letter); });
    return key;
}

}  // namespace

TableFiles TableFiles::OfTheGame() {
    TableFiles files;
    files.usesCatalogue_ = true;
    return files;
}

TableFiles& TableFiles::Put(std::string path, std::string bytes) {
    files_.insert_or_assign(std::move(path), std::move(bytes));
    return *this;
}

TableFiles& TableFiles::PutFolder(const std::filesystem::path& folder, std::string_view root) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::filesystem::path ending = entry.path().extension();
        if (!entry.is_regular_file() || (ending != ".csv" && ending != ".json" && ending != ".bytes")) continue;
        // With the folder "data" and the root "Config", "data/sub/Token.csv" becomes
        // "Config/sub/Token", with '/' on every platform. A file that can't be read is added as an
        // empty text, so Read still finds it.
        Put((root / entry.path().lexically_relative(folder).replace_extension()).generic_string(), ReadFile(entry.path()).value_or(""));
    }
    return *this;
}

std::optional<std::string> TableFiles::Read(std::string_view path) const {
    if (const auto found = files_.find(path); found != files_.end()) return found->second;
    const AssetRef<TextAsset> asset = usesCatalogue_ ? The<Assets>().TryLoad<TextAsset>(path) : nullptr;
    return asset ? std::optional(asset->Text()) : std::nullopt;
}

std::vector<std::string> TableFiles::Paths() const {
    std::vector<std::string> paths;
    for (const auto& file : files_) paths.push_back(file.first);
    return paths;
}

bool TableFiles::HasFailed(std::string_view path, std::string_view rowType) const { return failures_.contains(FailureKey(path, rowType)); }

void TableFiles::RememberFailure(std::string_view path, std::string_view rowType) { failures_.insert(FailureKey(path, rowType)); }

}  // namespace tallivar
