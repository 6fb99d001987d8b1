#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace tallivar {

// The folders to search for an asset. No value stands for the manager's own labels, an empty list for all folders.
using AssetLabels = std::optional<std::vector<std::string>>;

// Builds the key under which a load manager stores an asset: "Enemy_Role|E1". Order and repetition of labels make no difference.
class LoadManagerAssetKeyUtility {
public:
    static std::string Build(std::string_view id, std::span<const std::string> labels);
    // Writes the key to an existing text, to avoid allocations in code that runs every frame.
    static void Build(std::string_view id, std::span<const std::string> labels, std::string& key);
};

}  // namespace tallivar
