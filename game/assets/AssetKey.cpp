#include "game/assets/AssetKey.h"

namespace tallivar {
namespace {

// Returns the next label in alphabetical order, or an empty text at the end. There are few labels, so this needs no sorted list.
std::string_view LabelAfter(std::string_view last, std::span<const std::string> labels) {
    std::string_view next;
    for (const std::string& label : labels) {
        if (label > last && (next.empty() || label < next)) next = label;
    }
    return next;
}

}  // namespace

std::string LoadManagerAssetKeyUtility::Build(std::string_view id, std::span<const std::string> labels) {
    std::string key;
    Build(id, labels, key);
    return key;
}

void LoadManagerAssetKeyUtility::Build(std::string_view id, std::span<const std::string> labels, std::string& key) {
    key.clear();
    for (std::string_view label = LabelAfter("", labels); !label.empty(); label = LabelAfter(label, labels)) {
        key.append(key.empty() ? "" : "_").append(label);
    }
    key.append("|").append(id);
}

}  // namespace tallivar
