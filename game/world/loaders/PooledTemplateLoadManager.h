#pragma once

#include <string_view>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

// A family of pooled templates that all lie below the manager's own labels. Of an id with a path, only the last part counts.
class PooledTemplateLoadManager : public LoadManager {
protected:
    static std::string_view LastSegment(std::string_view id) { return id.substr(id.rfind('/') + 1); }

    bool NeedCache() const override { return true; }
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
};

}  // namespace tallivar
