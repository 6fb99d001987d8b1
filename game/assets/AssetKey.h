#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// The folders in which an asset is looked for. None means the manager's own labels; an empty list means anywhere.
using AssetLabels = std::optional<std::vector<std::string>>;

// What a load manager files an asset under: "Enemy_Role|E1". Only the set of labels counts, not their order or repetition.
class LoadManagerAssetKeyUtility {
public:
    static std::string Build(std::string_view id, std::span<const std::string> labels);
    // Into a text of the caller's, for the frame path.
    static void Build(std::string_view id, std::span<const std::string> labels, std::string& key);
};

}  // namespace tallivar
