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

// A file that an asset can be made from.
struct AssetFile {
    const AssetKind* kind;
    std::filesystem::path path;
    std::string pathInRoot;           // "templates/props/QuayLamp.json"
    std::string name;                 // "QuayLamp"
    std::string address;              // what it is asked for by
    std::vector<std::string> labels;  // the folders it lies in: "templates", "props"
    std::size_t size = 0;

    std::string_view PathInFolder() const;  // below the folder of its kind: "props/QuayLamp.json"
    bool Matches(std::string_view key) const;
    // Throws if it can't be read.
    std::string ReadBytes() const;
};

// Knows every file that assets can be made from, by kind and address. Letter case counts. Its entries never move.
class Catalogue {
public:
    // Walks a folder that is laid out like content/. Its files hide those of earlier roots that have the same kind and address.
    // Of two such files in one root the first counts; these are the answer.
    struct Clash {
        std::string file, first;
    };
    std::vector<Clash> AddRoot(const std::filesystem::path& root);

    // Null if there is none.
    const AssetFile* At(const std::type_info& kind, std::string_view address) const;
    // All that match every key, label or address; of every kind if none is named. In the order of their paths.
    std::vector<const AssetFile*> Matching(std::span<const std::string> keys, const std::type_info* kind = nullptr) const;
    // All whose path lies below a folder of a root: "Config", "art/icon".
    std::vector<const AssetFile*> Below(std::string_view folder, const std::type_info* kind = nullptr) const;

private:
    std::deque<AssetFile> files_;
    std::map<const AssetKind*, std::map<std::string, const AssetFile*>> byAddress_;
    std::vector<const AssetFile*> visible_;
};

}  // namespace tallivar
