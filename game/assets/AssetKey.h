#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// The labels of an asset, which are names of folders to search for it. If this has no value, the load manager's own labels are used. An
// empty list means all folders.
using AssetLabels = std::optional<std::vector<std::string>>;

// Builds the key under which a load manager stores an asset: "Enemy_Role|E1". Order and repetition of labels make no difference.
class LoadManagerAssetKeyUtility {
public:
    static std::string Build(std::string_view id, std::span<const std::string> labels);
    // Writes the key into an existing text, so that code that runs in every frame doesn't allocate memory.
    static void Build(std::string_view id, std::span<const std::string> labels, std::string& key);
};

}  // namespace tallivar
