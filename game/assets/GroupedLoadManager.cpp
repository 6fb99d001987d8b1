/*
 * Resolves the name of a label group to its labels and passes them on to the function of the same
 * name in `LoadManager`. Keys, loading and pooling therefore work the same for both ways of
 * asking, and a group and its written-out labels share one entry.
 */
#include "game/assets/GroupedLoadManager.h"

#include <algorithm>

namespace tallivar {

void LabelGroup::Describe(Fields<LabelGroup>& f) {
    f("labelsGroup", &LabelGroup::labelsGroup);
    f("labels", &LabelGroup::labels);
}

const AssetLabels& GroupedLoadManager::LabelsOfGroup(std::string_view group) const {
    static const AssetLabels none;
    // If two groups have the same name, the first one counts. The result refers into `groups_`, so
    // it is only valid until that list changes.
    const auto found = std::ranges::find(groups_, group, &LabelGroup::labelsGroup);
    return found == groups_.end() ? none : found->labels;
}

std::vector<std::string> GroupedLoadManager::LabelsGroups() const {
    std::vector<std::string> names;
    for (const LabelGroup& group : groups_) names.push_back(group.labelsGroup);
    return names;
}

DemandAssetData* GroupedLoadManager::GetDemandAssetData(std::string_view id, std::string_view group) const {
    return GetDemandAssetData(id, LabelsOfGroup(group));
}

std::string GroupedLoadManager::RegisterDemandAsset(std::string_view id, const Object* owner, std::string_view group, bool isAysnc) {
    return RegisterDemandAsset(id, owner, LabelsOfGroup(group), isAysnc);
}

Task<Ref<DemandAssetData>> GroupedLoadManager::PreloadAssetAsync(std::string id, Ref<const Object> owner, std::string_view group) {
    // The group is looked up before the task is returned, so the text behind `group` needn't
    // outlive this call.
    return PreloadAssetAsync(std::move(id), owner, LabelsOfGroup(group));
}

SceneObject* GroupedLoadManager::CreateAsset(std::string_view id, const Object* owner, std::string_view group) {
    return CreateAsset(id, owner, LabelsOfGroup(group));
}

Task<Ref<SceneObject>> GroupedLoadManager::CreateAssetAsync(std::string id, Ref<const Object> owner, std::string_view group) {
    return CreateAssetAsync(std::move(id), owner, LabelsOfGroup(group));
}

}  // namespace tallivar
