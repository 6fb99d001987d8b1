#include "game/assets/AssetKey.h"

namespace tallivar {
namespace {

// Labels are few, so they are sorted by picking the next one again and again, which needs no list. Empty when none is left.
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
