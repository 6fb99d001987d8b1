/*
 * Sorts the files of content folders into asset kinds and addresses, and answers lookups from
 * that. AddRoot moves the entries into files_, which owns them. At searches byAddress_, while
 * Below and Matching go through visible_, which is kept sorted by path. An entry that a later root
 * replaces leaves both of these but stays in files_.
 */
#include "engine/assets/Catalogue.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <stdexcept>

#include "engine/assets/AssetKind.h"

namespace tallivar {
namespace {

namespace fs = std::filesystem;

bool LiesBelow(std::string_view path, std::string_view folder) {
    // The character after the folder must be a slash: "art/icon/12.png" lies below "art/icon", but
    // "art/icons/12.png" does not.
    if (folder.ends_with('/')) folder.remove_suffix(1);
    return folder.empty() || (path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/');
}

// Both EntryFor and At complete addresses here, so "icon/12" and "icon/12.png" find the same entry
// if the kind's ending is ".png".
std::string FullAddress(const AssetKind& kind, std::string_view address) {
    return std::string(address).append(address.ends_with(kind.addressEnding) ? "" : kind.addressEnding);
}

const AssetKind* KindOfFile(std::string_view pathInRoot) {
    const AssetKind* found = nullptr;
    for (const AssetKind& kind : AssetKind::All()) {
        const bool fits = LiesBelow(pathInRoot, kind.folder) &&
                          std::ranges::any_of(kind.endings, [&](std::string_view ending) { return pathInRoot.ends_with(ending); });
        // Both folders contain the file, so the longer one is the deeper one. Between equal
        // folders, the first kind in All wins.
        if (fits && (!found || kind.folder.size() > found->folder.size())) found = &kind;
    }
    return found;
}

AssetFile EntryFor(const AssetKind& kind, const fs::directory_entry& entry, const fs::path& pathInRoot) {
    AssetFile file{.kind = &kind, .path = entry.path(), .pathInRoot = pathInRoot.generic_string(), .name = pathInRoot.stem().string()};
    const std::string_view inFolder = file.PathInFolder();
    // By path, "art/icon/12.sprite" in the folder "art" becomes "icon/12", and then "icon/12.png"
    // if that is the kind's address ending.
    file.address = FullAddress(kind, kind.addressing == Addressing::ByName ? file.name : inFolder.substr(0, inFolder.rfind('.')));
    for (const fs::path& folder : pathInRoot.parent_path()) file.labels.push_back(folder.string());
    file.size = entry.file_size();
    return file;
}

std::vector<AssetFile> FilesBelow(const fs::path& root) {
    std::vector<AssetFile> found;
    std::error_code missingRootIsEmpty;
    for (const auto& entry : fs::recursive_directory_iterator(root, fs::directory_options::follow_directory_symlink, missingRootIsEmpty)) {
        if (!entry.is_regular_file()) continue;
        const fs::path pathInRoot = entry.path().lexically_relative(root);
        if (const AssetKind* kind = KindOfFile(pathInRoot.generic_string())) found.push_back(EntryFor(*kind, entry, pathInRoot));
    }
    // The order in which a system lists files varies. Sorting makes the same file win each clash.
    std::ranges::sort(found, {}, &AssetFile::pathInRoot);
    return found;
}

}  // namespace

std::string_view AssetFile::PathInFolder() const {
    // The 1 skips the slash after the folder.
    return std::string_view(pathInRoot).substr(kind->folder.empty() ? 0 : kind->folder.size() + 1);
}

bool AssetFile::Matches(std::string_view key) const {
    // FullAddress has ensured that the address has this ending, so the subtraction can't go below
    // zero.
    const std::string_view withoutEnding = std::string_view(address).substr(0, address.size() - kind->addressEnding.size());
    return key == address || key == withoutEnding || std::ranges::count(labels, key) > 0;
}

std::string AssetFile::ReadBytes() const {
    // Opened at its end, the stream's position is the file's size. If opening fails, so does the
    // read below, which then throws.
    std::ifstream stream(path, std::ios::binary | std::ios::ate);
    std::string bytes(stream ? static_cast<std::size_t>(stream.tellg()) : 0, '\0');
    if (!stream.seekg(0).read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) throw std::runtime_error("can't be read");
    return bytes;
}

std::vector<Catalogue::Clash> Catalogue::AddRoot(const fs::path& root) {
    std::vector<Clash> clashes;
    std::set<const AssetFile*> ofThisRoot;
    for (AssetFile& file : FilesBelow(root)) {
        // A new address gets a null entry here. As this is a reference, the assignment below also
        // updates the index.
        const AssetFile*& known = byAddress_[file.kind][file.address];
        // Only a file of the same root is a clash. One of an earlier root is replaced.
        if (ofThisRoot.contains(known)) {
            clashes.push_back({file.pathInRoot, known->pathInRoot});
            continue;
        }
        if (known) std::erase(visible_, known);
        known = &files_.emplace_back(std::move(file));
        visible_.push_back(known);
        ofThisRoot.insert(known);
    }
    // New files were appended, so they must be merged into the order by path.
    std::ranges::stable_sort(visible_, {}, &AssetFile::pathInRoot);
    return clashes;
}

const AssetFile* Catalogue::At(const std::type_info& wanted, std::string_view address) const {
    for (const auto& [kind, addresses] : byAddress_) {
        if (!IsKindOf(*kind->id, wanted)) continue;
        if (const auto found = addresses.find(FullAddress(*kind, address)); found != addresses.end()) return found->second;
    }
    return nullptr;
}

std::vector<const AssetFile*> Catalogue::Matching(std::span<const std::string> keys, const std::type_info* kind) const {
    // An empty folder name gives every file of the kind, and each key then narrows the list.
    // Without keys, all of them remain.
    std::vector<const AssetFile*> found = Below("", kind);
    for (const std::string& key : keys) std::erase_if(found, [&](const AssetFile* file) { return !file->Matches(key); });
    return found;
}

std::vector<const AssetFile*> Catalogue::Below(std::string_view folder, const std::type_info* kind) const {
    std::vector<const AssetFile*> found;
    for (const AssetFile* file : visible_) {
        if (LiesBelow(file->pathInRoot, folder) && (!kind || IsKindOf(*file->kind->id, *kind))) found.push_back(file);
    }
    return found;
}

}  // namespace tallivar
