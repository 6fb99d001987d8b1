#pragma once

#include <cstdint>
#include <string_view>

#include "game/assets/LoadManagerBase.h"
#include "game/run/warmup/MarkedTexts.h"

namespace tallivar {

// A family of pooled templates that all lie below the manager's own labels. Of an id with a path, only the last part counts.
class PooledTemplateLoadManager : public LoadManager {
protected:
    static std::string_view LastSegment(std::string_view id) { return id.substr(id.rfind('/') + 1); }

    bool NeedCache() const override { return true; }
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;

    // Loads the template's sounds that it hasn't loaded before, and reports how many they were and how long it took.
    Task<> PreloadAudioOf(Ref<DemandAssetData> entry, void (*record)(int count, std::int64_t elapsedMs));

private:
    IdSet preloadedAudioIds_;
};

}  // namespace tallivar
