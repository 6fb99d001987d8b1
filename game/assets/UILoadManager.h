#pragma once

#include <string>
#include <string_view>

#include "game/assets/GroupedLoadManager.h"

namespace tallivar {

// The interface's templates: views, windows, and the pooled rows, chips and icons that they are filled with.
class UILoadManager : public LoadManagerBase<UILoadManager, GroupedLoadManager> {
public:
    // The group of those who have none of their own.
    std::string uiGroup;

    // Makes one copy, lays it out and destroys it: the real one then finds its pictures and letters ready.
    using LoadManager::WarmupAssetAsync;
    Task<> WarmupAssetAsync(std::string id, std::string group, Ref<SceneObject> parent);

    static void Describe(Fields<UILoadManager>& f);

private:
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
};

}  // namespace tallivar
