#pragma once

#include <cstdint>
#include <string_view>

#include "game/assets/LoadManagerBase.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// Loads pooled templates, always from the folders that are set in the manager itself. If an id contains a path, only the last segment
// counts.
class PooledTemplateLoadManager : public LoadManager {
protected:
    static std::string_view LastSegment(std::string_view id) { return id.substr(id.rfind('/') + 1); }

    bool NeedCache() const override { return true; }
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;

    // Loads those sounds of the template that it hasn't loaded before, and reports their number and the duration.
    Task<> PreloadAudioOf(Ref<DemandAssetData> entry, void (*record)(int count, std::int64_t elapsedMs));

private:
    IdSet preloadedAudioIds_;
};

}  // namespace tallivar
