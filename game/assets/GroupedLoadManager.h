#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/assets/LoadManagerBase.h"

namespace tallivar {

// A name for a list of labels. Labels are the names of folders, and an asset is only found if all of them contain it.
struct LabelGroup {
    std::string labelsGroup;
    AssetLabels labels;

    static void Describe(Fields<LabelGroup>& f);
};

// A load manager with pools that finds assets by the name of a `LabelGroup` instead of its labels. An unknown name stands for the manager's
// own labels.
class GroupedLoadManager : public LoadManager {
public:
    const AssetLabels& LabelsOfGroup(std::string_view group) const;
    std::vector<std::string> LabelsGroups() const;

    // Functions that take an asset's labels, which are names of folders, or the name of a `LabelGroup`
    using LoadManager::CreateAsset;
    using LoadManager::CreateAssetAsync;
    using LoadManager::GetDemandAssetData;
    using LoadManager::PreloadAssetAsync;
    using LoadManager::RegisterDemandAsset;
    DemandAssetData* GetDemandAssetData(std::string_view id, std::string_view group) const;
    std::string RegisterDemandAsset(std::string_view id, const Object* owner, std::string_view group, bool isAysnc = false);
    Task<Ref<DemandAssetData>> PreloadAssetAsync(std::string id, Ref<const Object> owner, std::string_view group);
    SceneObject* CreateAsset(std::string_view id, const Object* owner, std::string_view group);
    Task<Ref<SceneObject>> CreateAssetAsync(std::string id, Ref<const Object> owner, std::string_view group);

    // Starts loading the asset in the background, and returns its entry at once. The asset stays loaded as long as `owner` exists.
    DemandAssetData* CreateAssetRole(std::string_view id, const Object* owner) { return Demand(id, owner, {}, true); }

protected:
    bool NeedCache() const override { return true; }

    std::vector<LabelGroup> groups_;
};

}  // namespace tallivar
