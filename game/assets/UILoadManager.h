#pragma once

#include <string>
#include <string_view>

#include "game/assets/GroupedLoadManager.h"

namespace tallivar {

// Loads the interface's templates: views, windows, and the pooled rows, chips and icons inside them.
class UILoadManager : public LoadManagerBase<UILoadManager, GroupedLoadManager> {
public:
    // The group for callers that give none.
    std::string uiGroup;

    // Creates a copy, lays it out and destroys it, so that its pictures and letters are loaded when the template is needed.
    using LoadManager::WarmupAssetAsync;
    Task<> WarmupAssetAsync(std::string id, std::string group, Ref<SceneObject> parent);

    static void Describe(Fields<UILoadManager>& f);

private:
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
};

}  // namespace tallivar
