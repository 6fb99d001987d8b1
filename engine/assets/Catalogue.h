#pragma once

#include <cstddef>
#include <deque>
#include <filesystem>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

namespace tallivar {

struct AssetKind;

// A file from which an asset can be loaded.
struct AssetFile {
    const AssetKind* kind;
    std::filesystem::path path;
    std::string pathInRoot;           // such as "templates/props/QuayLamp.json"
    std::string name;                 // the file's name without folder and ending, such as "QuayLamp"
    std::string address;              // the text by which the asset is loaded: its name, or its path below the folder of its kind
    std::vector<std::string> labels;  // the folders that contain it: "templates", "props"
    std::size_t size = 0;

    std::string_view PathInFolder() const;  // the path below the folder of its kind, such as "props/QuayLamp.json"
    bool Matches(std::string_view key) const;
    // Returns the file's contents. Throws if it can't be read.
    std::string ReadBytes() const;
};

// A list of all files from which assets can be loaded, by kind and address. Case-sensitive. Pointers to its entries stay valid.
class Catalogue {
public:
    // Two files in one folder that have the same kind and address. The first one counts, and the other is ignored.
    struct Clash {
        std::string file, first;
    };
    // Adds all files of a folder that is organised like content/. They replace files with the same kind and address from folders that were
    // added before. Returns the clashes within the folder.
    std::vector<Clash> AddRoot(const std::filesystem::path& root);

    // Finds the file of an asset by its kind and address. Null if there is none.
    const AssetFile* At(const std::type_info& kind, std::string_view address) const;
    // All files that match every key, sorted by path. A key is an address, or the name of a folder that contains the file. If no kind is
    // given, files of all kinds.
    std::vector<const AssetFile*> Matching(std::span<const std::string> keys, const std::type_info* kind = nullptr) const;
    // All files below a folder such as "Config" or "art/icon".
    std::vector<const AssetFile*> Below(std::string_view folder, const std::type_info* kind = nullptr) const;

private:
    std::deque<AssetFile> files_;
    std::map<const AssetKind*, std::map<std::string, const AssetFile*>> byAddress_;
    std::vector<const AssetFile*> visible_;
};

}  // namespace tallivar
