#pragma once

#include <string>
#include <string_view>

#include "game/assets/GroupedLoadManager.h"

namespace tallivar {

// Loads the interface's templates: views, windows, and the pooled rows, chips and icons inside them.
class UILoadManager : public LoadManagerBase<UILoadManager, GroupedLoadManager> {
public:
    // The name of the group of folders with parts of screens, such as rows and chips. A run's warm-up loads them through this group.
    std::string uiGroup;

    // Prepares a template, so that its pictures and letters are loaded when it is needed. For this, a copy is created, laid out and
    // destroyed.
    using LoadManager::WarmupAssetAsync;
    Task<> WarmupAssetAsync(std::string id, std::string group, Ref<SceneObject> parent);

    static void Describe(Fields<UILoadManager>& f);

private:
    AssetLoad LoadAsset(std::string_view id, const AssetLabels& labels) override;
};

}  // namespace tallivar
